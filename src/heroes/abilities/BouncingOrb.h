#pragma once

#include <memory>

#include "battle/skills/Action.h"
#include "battle/skills/TargetBehaviour.h"
#include "battle/targeting/Trajectory.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class VFXSettings;

/// An orb that flies from unit to unit and acts on each of them. It also works without a display, because the
/// visible effect only follows it.
class BouncingOrb : public HeroAbility {
public:
    int Bounce = 4;  // the most hits
    float RadiusCollision = 0.5f, SpeedOrb = 9;
    Ref<TargetBehaviour> Finder;  // searches around the orb
    Ref<KSkill::Action> Damaged;
    std::shared_ptr<VFXSettings> VFX;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;

protected:
    virtual Ref<ICharacter> FindFirst() const { return FindNext(); }
    virtual Ref<ICharacter> FindNext() const { return OtherThanTarget(UnitsNearOrb()); }
    Characters UnitsNearOrb() const;
    /// Returns the first of `units` other than the one that the orb has just reached.
    Ref<ICharacter> OtherThanTarget(const Characters& units) const;

    Ref<ICharacter> target_;
    Vector3 orb_{0};
    int hitCount_ = 0;

private:
    void FlyTo(const Ref<ICharacter>& unit);
    std::shared_ptr<FollowTrajectory> way_;
    Ref<SceneObject> seen_;
};

}  // namespace talvenor
