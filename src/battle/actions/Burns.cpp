#include "battle/actions/Burns.h"

#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BossCharacter.h"

namespace talvenor {

float ArdentBurned::CalculateDamagedValue(const Visitors& extra) {
    if (!victim) return 0;
    const auto max = static_cast<float>(victim->MaxHP());
    const float hp = hpType == EHPType::Lost        ? max - victim->CurrentHp()
                     : hpType == EHPType::CurrentHP ? victim->CurrentHp()
                                                    : max;
    return PercentBasedOnTarget.Accept(extra) * hp + flatDamaged.Accept(extra);
}

float BleedBurned::CalculateDamagedValue(const Visitors&) {
    const Ref<ICharacter> caster = owner.As<ICharacter>();
    return caster ? caster->AttackDamage() * PercentAttack : 0;
}

void IgniteBurned::DoApply() {
    BaseBurned::DoApply();
    if (!IsGrievousWounds || isReducing_) return;
    isReducing_ = true;
    victim->PreReceiveHp.Add<&IgniteBurned::DecreaseHPHealing>(this);
}
void IgniteBurned::Completed() {
    if (isReducing_ && victim) victim->PreReceiveHp.Remove<&IgniteBurned::DecreaseHPHealing>(this);
    isReducing_ = false;
}

void PoisonCaskBurnd::RestartToken(const SoftToken& token) {
    token->TotalTime = Duration();
    victim->Restart(token, this);
}

void PoisonCaskBurnd::Reset() {
    PoisonBurned::Reset();
    if (!effectInGame) ShowEffect();
    if (effectInGame) effectInGame->duration = Duration();  // the effect lasts as long as the burn
    if (!attackToken_) return;
    RestartToken(attackToken_);
    RestartToken(manaToken_);
}

void PoisonCaskBurnd::DoApply() {
    PoisonBurned::DoApply();
    attackToken_ = MakePooled<DebuffTimer_>(PercentDecreaseAttackDamaged);
    manaToken_ = MakePooled<DebuffTimer_>(PercentDecreaseManaRengen);
    if (Ref<ICharacter> caster = owner.As<ICharacter>())
        caster->OnApplyBurnToVictim(*this);  // a handler may prolong it
    RestartToken(attackToken_);
    RestartToken(manaToken_);
    victim->Give(Stat::AttackDamage, attackToken_, this);
    victim->Give(Stat::FuryGain, manaToken_, this);
}

void PoisonCaskBurnd::Completed() {
    if (!victim || !attackToken_) return;
    victim->TakeBack(Stat::AttackDamage, attackToken_, this);
    victim->TakeBack(Stat::FuryGain, manaToken_, this);
}

namespace KSkill {

void ArdentBurn::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    if (!BossCharacter::IsWorldBossAgainst(*caster)) BurnAction::Act(caster, targets, extra);
}

void PoisonCaskBurn::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    for (size_t i = 0; i < targets.size(); ++i) Shaker::Shake(CameraShake);
    BurnAction::Act(caster, targets, extra);
}

}  // namespace KSkill

DESCRIBE(ArdentBurned, Extends<BaseBurned>(), MEMBERS(flatDamaged, PercentBasedOnTarget, hpType));
DESCRIBE(BleedBurned, Extends<BaseBurned>(), MEMBERS(PercentAttack));
DESCRIBE(IgniteBurned, Extends<BaseBurned>(),
         MEMBERS(IsGrievousWounds, PercentBasedOnAttack, percentDecreaseHealing));
DESCRIBE(PoisonBurned, Extends<BaseBurned>(), MEMBERS(PercentBasedOnAttack));
DESCRIBE(PoisonCaskBurnd, Extends<PoisonBurned>(),
         MEMBERS(PercentDecreaseManaRengen, PercentDecreaseAttackDamaged));

using namespace KSkill;
DESCRIBE(ArdentBurn, Member<&Self::burn>("ardentBurned"));
DESCRIBE(BleedBurn, Member<&Self::burn>("ardentBurned"));
DESCRIBE(IgniteBurn, Member<&Self::burn>("IgniteBurned"));
DESCRIBE(PoisonBurn, Member<&Self::burn>("IgniteBurned"));
DESCRIBE(PoisonCaskBurn, Member<&Self::burn>("IgniteBurned"), MEMBERS(CameraShake));

}  // namespace talvenor
