#include "heroes/abilities/QQTrox.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/units/BossCharacter.h"

namespace talvenor {

DESCRIBE(QQTroxAbility1,
         MEMBERS(stackTrigger, attackRangeBonus, increaseNormalAttackDamaged, characterCustomEffectSettings));
DESCRIBE(QQTroxUltimateDamaged, Extends<KSkill::CreateDamage>(), MEMBERS(Amount, PercentAfterFirstUltiamte));

void QQTroxAbility1::Initialize(AbilityController&) {
    currentStack_ = 0;
    isAttackEnhance_ = false;
    if (!Owner_) return Completed();
    blows_.AddOnce(this, Owner_);
}

void QQTroxAbility1::OnCompleteNormalAttack(const Ref<ICharacter>&) {
    if (++currentStack_ >= stackTrigger) {
        currentStack_ = -1;  // the strong blow doesn't count
        StartEmpoweredAttack();
    } else {
        EndEmpoweredAttack();
    }
}

void QQTroxAbility1::StartEmpoweredAttack() {
    if (isAttackEnhance_) return;
    isAttackEnhance_ = true;
    Owner_->AttackRangeExtra += static_cast<float>(attackRangeBonus);
    if (increaseNormalAttackDamaged && !BossCharacter::IsWorldBossAgainst(*Owner_))
        increaseNormalAttackDamaged->Act(Owner_, {Owner_}, {});
    if (characterCustomEffectSettings) characterCustomEffectSettings->InitChange(Owner_->GetTransform());
}

void QQTroxAbility1::EndEmpoweredAttack() {
    if (!isAttackEnhance_) return;
    isAttackEnhance_ = false;
    if (Owner_) Owner_->AttackRangeExtra -= static_cast<float>(attackRangeBonus);
    if (increaseNormalAttackDamaged) increaseNormalAttackDamaged->Remove(Owner_, {Owner_}, {});
    if (characterCustomEffectSettings) characterCustomEffectSettings->ForceStopAll();
}

void QQTroxAbility1::Exit(AbilityController&) {
    EndEmpoweredAttack();
    blows_.Clear(this);
}

DamagedHasVistior QQTroxUltimateDamaged::CalculateFlatValueFromAttribute(KSkill::Caster caster,
                                                                         const Visitors& extra) {
    DamagedHasVistior damage = CreateDamage::CalculateFlatValueFromAttribute(caster, extra);
    if (Amount >= 2) damage.value_ *= PercentAfterFirstUltiamte;
    return damage;
}

}  // namespace talvenor
