#pragma once

#include <memory>

#include "battle/skills/Action.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/targeting/Trajectory.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class VFXSettings;

/// An orb that rolls to her target and on from enemy to enemy, without turning back sharply.
class MrsHazardAbility1 : public HeroAbility {
public:
    int Bounce = 3;  // whom it reaches in all
    float RadiusCollision = 0.5f, SpeedOrb = 9;
    Ref<TargetBehaviour> Finder;
    float AngleBounce = 60;  // degrees
    Ref<KSkill::Action> Damaged;
    std::shared_ptr<VFXSettings> VFX;
    bool IsLevel3 = false;  // all hits but the first may be critical:
    float PercentCrit = 0, CriticalFactor = 2;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;

private:
    Ref<ICharacter> FindFirst() const;
    Ref<ICharacter> FindNext(AbilityController& controller) const;
    void FlyTo(const Ref<ICharacter>& unit);

    Characters caching_;  // whom it has reached
    Ref<ICharacter> target_;
    std::shared_ptr<FollowTrajectory> way_;
    Vector3 orb_{0};
    Ref<SceneObject> seen_;
    int reached_ = 0;
    CCritical critical_;
};

}  // namespace talvenor
