#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/services/ViewUltimate.h"
#include "heroes/abilities/HeroAbility.h"
#include "heroes/abilities/Pulse.h"

namespace talvenor {

class Material;
class VFXSettings;

/// Steps out of his own skin: he goes on from a cell behind, free of everything that clung to him, and what
/// he was fights on where he stood, as an illusion.
///
/// To the events that is a new Wukong and an old one. The new one is the hero himself, with his skills, his
/// place in the team and whatever others know about him; only the old one is a unit of its own.
class WukongAbility1 : public HeroAbility {
public:
    TimerValue TimeExsist;              // seconds for which the old one takes less damage
    float PercentDamagedReceive = 0;    // so much less
    float PercentCopyAttribute = 0.5f;  // a share of his health; the old one strikes as hard as ever
    std::shared_ptr<Material> materialToChange;

    Event<void(const Ref<BaseCharacter>& newWukong, const Ref<BaseCharacter>& oldWukong)> OnCreateNewWukong;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void StepBack() const;
    void MeetTheOld() const;
    Ref<BaseCharacter> old_;
};

/// Whirls his staff and goes from enemy to enemy. Each is thrown into the air once.
class WukongUltimateAbility : public BodilyAbility, public IAbilityTag {
public:
    Ref<TargetBehaviour> FindCharacter;
    float Duration = 3, Interval = 0.5f, DelayTimeToFisrtCall = 0;
    FlatValue percentAttackDamaged = 1;  // a share
    DamageType dmgType = DamageType::Physical;
    float KnockUpTime = 0.5f, StunTime = 0.5f, Height = 2;
    float WaitMovingTime = 0.3f;  // between two cells
    std::shared_ptr<VFXSettings> VFx;
    std::string CameraShakePerHit, CameraShakePerKnockUp;

    // What his signature sets.
    float signatureDamagedFactor = 0;
    bool isStayAtOnePlace = false;

    AbilityTag A_Tag() const override { return AbilityTag::WukongUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;

private:
    bool IsKnown(const Ref<ICharacter>& unit) const;
    void KnockUp(const Ref<ICharacter>& unit);
    Ref<ICharacter> FindNext() const;
    bool MoveOn();

    Characters cachingTarget_;  // whom he has struck
    float time_ = 0, waiting_ = 0;
    Pulse strikes_;
    bool isMoving_ = false;  // since the last strike
    std::vector<Vector2Int> path_;
};

}  // namespace talvenor
