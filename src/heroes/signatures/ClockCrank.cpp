#include "heroes/abilities/ClockCrank.h"

#include "battle/board/KMathf.h"
#include "battle/services/DamageListeners.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// The farther away the enemy that ClockCrank grabs, the more damage it takes, and the longer his next blow
/// stuns.
class ClockCrankSign0 : public BaseSignature {
public:
    ClockCrankUltimateDamageNormalize ultimateDamageNormalize;
    float knockUpDurationBonusPerUnit = 0;  // seconds for each cell

    void Initialize(AbilityController&) override { ultimateDamageNormalize.EndNormalize(); }

protected:
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        auto* arm = dynamic_cast<ClockCrankUltimateAbility*>(&ability);
        if (!arm) return;
        Follow<&ClockCrankSign0::MeasureDistance>(arm->OnTargetFound, this);
        Follow<&ClockCrankSign0::Stun>(arm->OnKnockUpAttack, this);
    }

private:
    void MeasureDistance(AbilityController& use, const Ref<BaseCharacter>& target) {
        ultimateDamageNormalize.distanceToTarget = static_cast<float>(KMathf::CurrentRange(*Owner_, *target));
        use.AddModifier(&ultimateDamageNormalize);
    }
    void Stun(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim) {
        const float more = ultimateDamageNormalize.distanceToTarget * knockUpDurationBonusPerUnit;
        victim->DoStun(MakePooled<CCValueTimer>(1 + more), this);
    }
};

/// While ClockCrank's shield holds, he attacks faster, and a part of the damage that he deals strengthens it.
class ClockCrankSign20 : public BaseSignature, public IHurt {
public:
    float percentAttackSpeedBonus = 0;
    float percentDameConvertToShield = 0;

    void Initialize(AbilityController&) override {
        speed_ = Give(Owner_, Stat::AttackSpeed, 0, 0, Kind::Buff);
        if (percentDameConvertToShield > 0) NotifyDamage().AddAttackNotify(Owner_, this);
    }
    void DoUpdate(AbilityController&, float) override {
        const bool isShielded = shield_ && shield_->IsContains(Owner_);
        speed_->percent = isShielded ? percentAttackSpeedBonus : 0;
    }
    void Hurt_(Unit, Unit, DamagedHasVistior& damage) override {
        if (shield_) shield_->Strengthen(Owner_, damage * percentDameConvertToShield / 100);
    }

protected:
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        auto* winding = dynamic_cast<ClockCrankAbility1*>(&ability);
        if (!winding) return;
        Follow<&ClockCrankSign20::SetShield>(winding->OnShieldCreated, this);
    }

private:
    void SetShield(const Ref<KSkill::ShieldMaxHpExtra>& shield) { shield_ = shield; }

    SoftToken speed_;
    Ref<KSkill::ShieldMaxHpExtra> shield_;  // the newest shield
};

DESCRIBE(ClockCrankUltimateDamageNormalize, Extends<ExtraNormalize>(), MEMBERS(percentDamageBonusPerUnit));
DESCRIBE(ClockCrankSign0, MEMBERS(ultimateDamageNormalize, knockUpDurationBonusPerUnit));
DESCRIBE(ClockCrankSign20, MEMBERS(percentAttackSpeedBonus, percentDameConvertToShield));

}  // namespace talvenor
