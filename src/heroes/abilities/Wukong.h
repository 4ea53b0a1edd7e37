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

/// Lets Wukong step back if there is room, and removes his negative effects. An illusion of him fights on in
/// his place.
///
/// The event calls the hero the new Wukong and the illusion the old one. Still, the new one is the same unit
/// as before, and the old one is an additional unit.
class WukongAbility1 : public HeroAbility {
public:
    TimerValue TimeExsist;              // seconds for which the old one takes less damage
    float PercentDamagedReceive = 0;    // how much less, in percent
    float PercentCopyAttribute = 0.5f;  // its HP, as a share of his; its attack damage is the same
    std::shared_ptr<Material> materialToChange;

    Event<void(const Ref<BaseCharacter>& newWukong, const Ref<BaseCharacter>& oldWukong)> OnCreateNewWukong;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void StepBack() const;
    void RemoveAllNegativeEffects() const;
    void RedirectAttackersToIllusion() const;
    Ref<BaseCharacter> illusion_;
};

/// Lets Wukong whirl his staff and go from enemy to enemy. He throws each enemy into the air at most once.
class WukongUltimateAbility : public AbilityUntilDeath, public IAbilityTag {
public:
    Ref<TargetBehaviour> FindCharacter;
    float Duration = 3, Interval = 0.5f, DelayTimeToFisrtCall = 0;
    FlatValue percentAttackDamaged = 1;  // a share of his attack damage
    DamageType dmgType = DamageType::Physical;
    float KnockUpTime = 0.5f, StunTime = 0.5f, Height = 2;
    float WaitMovingTime = 0.3f;  // the shortest time before his first move, and between two moves
    std::shared_ptr<VFXSettings> VFx;
    std::string CameraShakePerHit, CameraShakePerKnockUp;

    // Set by the signature item.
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
    bool StepToNextTarget();

    Characters cachingTarget_;  // the units that he has struck
    float time_ = 0, waiting_ = 0;
    Pulse strikes_;
    bool isMoving_ = false;  // he has moved since the last strike
    std::vector<Vector2Int> path_;
};

}  // namespace talvenor
