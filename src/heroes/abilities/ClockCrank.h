#pragma once

#include "battle/actions/ShieldActions.h"
#include "battle/services/ViewUltimate.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/PullAbility.h"

namespace talvenor {

/// Gives ClockCrank a shield whenever the ability starts.
class ClockCrankAbility1 : public HeroAbility {
public:
    Ref<KSkill::ShieldMaxHpExtra> createShieldConfig;
    Event<void(const Ref<KSkill::ShieldMaxHpExtra>&)> OnShieldCreated;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    Ref<KSkill::ShieldMaxHpExtra> shield_;  // the shield that this use has given
};

/// Lets ClockCrank grab an enemy and pull it to himself. Then the allies around him attack it.
class ClockCrankUltimateAbility : public PullAbility, public IAbilityTag {
public:
    Ref<KSkill::Action> Damaged;
    Ref<TargetBehaviour> Around;
    Ref<KSkill::Action> Effect;  // changes his next normal attack, once the hand has arrived
    std::string CameraShakeHandLanch, CameraShakePulled;

    /// Raised when his first blow hits after the hand has arrived, even if the ultimate has ended by then.
    Event<void(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim)> OnKnockUpAttack;
    bool isKnockUp = false;

    AbilityTag A_Tag() const override { return AbilityTag::ClockCrankUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

protected:
    bool Reached() override;
    bool IsPulling() const override;
    void Pulled() override;

private:
    void OnNormalAttackWhenHit(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                               BasicAttackData&);
    RoutineHandle pull_;
    UnitHook<&BaseCharacter::OnNormalAttackWhenHit, &ClockCrankUltimateAbility::OnNormalAttackWhenHit>
        firstBlow_;
};

/// Extra damage that grows with the distance to the grabbed enemy.
class ClockCrankUltimateDamageNormalize : public ExtraNormalize {
public:
    float distanceToTarget = 0;
    float percentDamageBonusPerUnit = 0;
    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>&) override {
        return Result(x * distanceToTarget * percentDamageBonusPerUnit / 100);
    }
};

}  // namespace talvenor
