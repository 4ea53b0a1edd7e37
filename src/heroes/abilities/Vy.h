#pragma once

#include "battle/actions/DamageActions.h"
#include "battle/actions/ShieldActions.h"
#include "battle/presentation/VFXOnRig.h"
#include "engine/time/Routine.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Makes Vy's maximum HP grow during the battle. Later, she can also regain HP and become immune to crowd
/// control. All this pauses while she is dead.
class VyAbility1 : public HeroAbility {
public:
    float MaxHpIncreaseSpeed = 0;   // percent of her initial maximum HP each second
    float MaxHPIncreaseVolume = 0;  // the most that it grows, also in percent
    float TimeToStartRegenHp = 0;
    float PercentHpRegenBasedOnMaxHp = 0;  // the share of her maximum HP that she regains each second
    float TimeToStartImmunity = 0;
    std::shared_ptr<VFXSettings> vfxRegen, vfxImmune;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController&) override { TurnOffVFX(); }
    void TurnOffVFX() override { TurnOff(vfxRegen, vfxImmune); }

private:
    void Grow();
    void Regenerate(float deltaTime);

    int hpPerTick_ = 0, amountIncreaseHP_ = 0;
    float currentTime_ = 0, currentTimeRegen_ = 0;
    bool isImmuned_ = false;
};

/// Lets Vy rush at an enemy, punch it into the air and land beside it. She knocks aside other enemies on her
/// way.
class VyUltimateAbility : public AbilityUntilDeath, public IAbilityTag {
public:
    float chargeSpeed = 12;
    float durationKnockAside = 0.4f, durationStunKnockAside = 0.5f, distanceKnockAside = 1,
          knockAsideDelay = 0;
    Ref<TargetBehaviour> findTargetsKnockAside_;
    Ref<KSkill::CreateDamage> damageActionKnockAside_;
    float durationKnockUp = 0.5f, durationStunKnockUp = 1, knockupHeight = 2;
    Ref<TargetBehaviour> findTarget_;
    Ref<KSkill::CreateDamage> damageActionKnockUp_;
    Ref<KSkill::ShieldBasedOnMaxHp> shield_;
    std::shared_ptr<VFXSettings> vfxLink, vfxKnockUp, vfxKnockAside;
    std::shared_ptr<VFXOnRig> vfxOnHand;
    std::shared_ptr<VFXSettings> VfxVy_TitaniumGaunlet_;  // shown at the target when she lands
    std::string CameraShakePerUnitShock, CameraShakePunch, CameraShakeGrounded;

    AbilityTag A_Tag() const override { return AbilityTag::VyUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(vfxLink, vfxOnHand, vfxKnockUp, vfxKnockAside); }

private:
    void Charge(float step);
    void ActionWhileCharging();
    void KnockAside(const Ref<ICharacter>& unit);
    void ActionWhenChargeEnds();
    void JumpTo(Vector3 lookAt, float seconds);
    void LeaveRush();
    void Link() const;

    Ref<BaseCharacter> target_;
    Characters targetsHit_;
    RoutineHandle rush_;
    Ref<SceneObject> line_;
    bool isKnockingUp_ = false;
    float waited_ = 0;
};

}  // namespace talvenor
