#pragma once

#include <memory>
#include <string>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// A cloud of poison that costs Pharmacist HP. It pauses while he has too little HP left, and ends when he
/// dies.
class PharmacistAbility1 : public AbilityUntilDeath {
public:
    float HPTriggerEndAbility = 0;  // percent of his HP; must be more than a pulse costs
    float HPConvert = 0;            // a share of his maximum HP for each pulse
    float Interval = 1;
    std::shared_ptr<VFXSettings> CloudPoision, ExplosionVFX;
    Ref<TargetBehaviour> RangeDamaged;
    Ref<KSkill::Action> Damaged, DamagedExplosion;
    bool IsLevel2 = false;
    float CooldownExplosion = 6;
    float Stun = 0;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(CloudPoision, ExplosionVFX); }

private:
    void Checked(const Ref<ICharacter>& unit, float previous, float current);
    void Use(bool isUsing);
    void Explode(AbilityController& controller);

    bool IsUsing_ = false;
    float CurrentInterval_ = 0, CurrentCooldownExplosion_ = 0;
    UnitHook<&CCharacter::OnChangeHPPercent, &PharmacistAbility1::Checked> hpChanges_;
};

/// Raises Pharmacist's attack speed and defence for a while, and lets him recover fury and HP faster.
class PharmacistUltimateAbility : public HeroAbility {
public:
    float percentAttackSpeedBonus = 0, percentDefefenseBonus = 0, percentManaRecoverBonus = 0;
    float percentRecoveryBasedOnMissingHealthBonus = 0;
    float buffDuration = 5;
    std::shared_ptr<VFXSettings> bubbleVfx;
    std::string CameraShake;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    ChangedNumbers recovery_;
    float currentTime_ = 0;
};

}  // namespace talvenor
