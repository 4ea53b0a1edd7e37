#include "heroes/abilities/Lionias.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "assets/audio/SfxManager.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor {

DESCRIBE(LioniasPassive1, MEMBERS(HPPercentTrigger, percentAttackSpeedBonus));
DESCRIBE(LioniasPassive1Level2, Extends<LioniasPassive1>(), MEMBERS(percentCritcalRate));
DESCRIBE(LioniasPassive1Level3, Extends<LioniasPassive1Level2>(), MEMBERS(HPTriggerLevel3, BonusWhenTrigger));
DESCRIBE(LioniasUltimateLv2, Extends<KSkill::DoCreateDamage>(),
         MEMBERS(UseSetting, PercentCriticalRate, FactorDamageCritical));

// --- Ability "Smell of Blood"

void LioniasPassive1::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    DoUpdate(caster, targets, 0, extra);
}
void LioniasPassive1::DoUpdate(KSkill::Caster caster, const Characters& targets, float, const Visitors&) {
    if (!me_) me_ = caster.As<BaseCharacter>();
    if (me_) Check(targets);
}
void LioniasPassive1::Remove(KSkill::Caster, const Characters&, const Visitors&) { Reset(); }
void LioniasPassive1::Reset() {
    if (std::exchange(isBonused_, false)) DoDecrease();
    TurnOff(vfx_);
}

void LioniasPassive1::Check(const Characters& targets) {
    const bool isHurt = IsAnyBelow(targets, HPPercentTrigger);
    if (isHurt == isBonused_) return;
    if (!isHurt) return Reset();
    isBonused_ = true;
    DoIncrease();
    if (!vfx_) vfx_ = VfxOnMarker::Of("LioniasPassive1");
    if (vfx_) vfx_->SpawnBasedOnDummy(me_->GetTransform());
}

bool LioniasPassive1::IsAnyBelow(const Characters& targets, float percent) {
    return std::ranges::any_of(targets,
                               [&](const auto& unit) { return unit && unit->CurrentHpPercent() <= percent; });
}

SoftToken LioniasPassive1::AddSpeed(const SoftCCValueTimer& bonus) const {
    SoftToken token = MakePooled<SoftCCValueTimer>(bonus);
    me_->Give(Stat::AttackSpeed, token, me_);
    return token;
}
void LioniasPassive1::RemoveSpeed(SoftToken& token) const {
    if (me_ && token) me_->TakeBack(Stat::AttackSpeed, token, me_);
    token = nullptr;
}

void LioniasPassive1::DoIncrease() { speed_ = AddSpeed(percentAttackSpeedBonus); }
void LioniasPassive1::DoDecrease() { RemoveSpeed(speed_); }

void LioniasPassive1Level2::DoIncrease() {
    LioniasPassive1::DoIncrease();
    me_->Give(Stat::CriticalRate, critical_ = MakePooled<SoftCCValueTimer>(percentCritcalRate), me_);
}
void LioniasPassive1Level2::DoDecrease() {
    LioniasPassive1::DoDecrease();
    if (me_) me_->TakeBack(Stat::CriticalRate, critical_, me_);
}

void LioniasPassive1Level3::Check(const Characters& targets) {
    LioniasPassive1Level2::Check(targets);
    const bool isHurt = IsAnyBelow(targets, HPTriggerLevel3);
    if (isHurt && !further_) further_ = AddSpeed(BonusWhenTrigger);
    if (!isHurt) RemoveSpeed(further_);
}
void LioniasPassive1Level3::Reset() {
    LioniasPassive1Level2::Reset();
    RemoveSpeed(further_);
}

// --- Ultimate "Thousand Scratches"

void LioniasUltimateLv2::Reset() {
    DoCreateDamage::Reset();
    isCrited_ = false;
}

void LioniasUltimateLv2::CreateDamage(KSkill::Caster caster, const Characters& targets,
                                      const Visitors& extra) {
    const float plain = std::ceil(CalculateFlatValueFromAttribute(caster, extra));
    float strength = plain;
    ++amount;
    const Ref<BaseCharacter> me = caster.As<BaseCharacter>();
    if (!me || targets.empty()) return;
    const float rate = UseSetting ? PercentCriticalRate.value_ : me->CriticalRate();
    if (Random::Battle().Chance(rate)) {
        strength *= FactorDamageCritical.Accept(extra);
        if (!std::exchange(isCrited_, true)) --amount, currentOverTime -= Interval;
    }
    for (const Ref<ICharacter>& target : targets)
        if (const Ref<BaseCharacter> unit = target.As<BaseCharacter>(); unit && unit->IsAlive()) {
            Scratch(me, unit, strength);
            if (PercentLifeLeech > 0)
                HealingSystem::Heal(me, {me}, plain * PercentLifeLeech.value_ / 100, {}, 0);
        }
    SfxManager::Play3D_SKillBeHitted(SFXname, me->Id(), me->Position());
}

void LioniasUltimateLv2::Scratch(const Ref<BaseCharacter>& me, const Ref<BaseCharacter>& unit,
                                 float strength) const {
    const auto damage = static_cast<float>(RoundHalfEven(strength * SkillDamage::Factor(me, unit)));
    const ResultDamaged result =
        unit->OnTakeDamageOverTime({.amount = damage, .type = damageType, .attacker = me}, false);
    HUDTextManager::SpawnHUD(result, unit->Position());
    SpawnAt(EffectAtTarget, unit->Position());
    SpawnOn(EffectOnTarget, unit, true);
}

}  // namespace talvenor
