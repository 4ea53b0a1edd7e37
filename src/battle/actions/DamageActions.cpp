#include "battle/actions/DamageActions.h"

#include <cmath>

#include "assets/audio/SfxManager.h"
#include "battle/presentation/Shaker.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/LifeLeechSystem.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/ResultDamaged.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor::KSkill {
namespace {

void PlaySound(const std::string& name, Caster caster, Vector3 place) {
    if (const Ref<ICharacter> unit = caster.As<ICharacter>(); unit)
        SfxManager::Play3D_SKillBeHitted(name, unit->Id(), place);
}

}  // namespace

// --- DamagedAction

float DamagedAction::Hit(Caster caster, const Hero& target, float amount, bool isCritical, bool isRounded) {
    float value = amount * SkillDamage::Factor(caster, target);
    if (isRounded) value = static_cast<float>(RoundHalfEven(value));
    const ResultDamaged result = SkillDamage::DealExactly(caster, target, value, damageType, isCritical);
    return result.Status == EResultDamaged::Block ? -1 : result.Damaged;
}

void DamagedAction::ShowHit(Caster caster, const Hero& target, bool hasDirection) {
    if (hasDirection && caster) {
        SpawnAt(EffectAtTarget, target->Position(), target->Position() - caster->Position());
    } else {
        SpawnAt(EffectAtTarget, target->Position());
    }
    SpawnOn(EffectOnTarget, target, true);
}

void DamagedAction::PlayHitSound(Caster caster) {
    if (caster) PlaySound(SFXname, caster, caster->Position());
}

// --- CreateDamage

DamagedHasVistior CreateDamage::CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) {
    DamagedHasVistior record(damageType);
    if (!caster.As<ICharacter>()) return record;
    record.value_ = PercentBasedOnCasterAttribute / 100;
    record.value_ = AttackOf(caster) * record.Accept(extra);
    return record;
}

void CreateDamage::Leech(Caster caster, float dealt, const Visitors& extra) {
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    if (unit && dealt > 0)
        LifeLeechSystem::SkillLeech(unit, nullptr, dealt * PercentLifeLeech.Accept(extra) / 100);
}

void CreateDamage::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    Shaker::Shake(CameraShake);
    if (targets.empty()) return;
    ViewUltimate::Add(caster.As<BaseCharacter>(), this, targets);
    DamagedHasVistior record = CalculateFlatValueFromAttribute(caster, extra);
    const float base = record;  // life leech counts the intended damage, not the HP that was lost
    float dealt = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Hero target = targets[i].As<BaseCharacter>();
        if (!target || !target->IsTargetable()) continue;
        const float amount = record.AcceptWithData(extra, Ref<ICharacter>(target));
        if (Hit(caster, target, amount, record.IsCritical, false) >= 0) dealt += base;
        ShowHit(caster, target, true);
    }
    PlayHitSound(caster);
    Leech(caster, dealt, extra);
    ViewUltimate::Remove(this);
}

void CreateDamageAndSubAction::DoSubAct(Caster caster, const Characters& targets, const Visitors& extra) {
    ActAll(subActionWhenTargetDead, caster, targets, extra);
}

void CreateDamageAndSubAction::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    if (targets.empty()) return;
    DamagedHasVistior record = CalculateFlatValueFromAttribute(caster, extra);
    const float base = record;  // for the life leech, as in CreateDamage
    const Ref<ICharacter> self = caster.As<ICharacter>();
    float dealt = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Hero target = targets[i].As<BaseCharacter>();
        if (!target || target->IsDied()) continue;
        const float amount = record.AcceptWithData(extra, Ref<ICharacter>(target));
        if (Hit(caster, target, amount, record.IsCritical, true) >= 0) dealt += base;
        ShowHit(caster, target, false);
        if (self && !target->IsAlive()) DoSubAct(caster, {self}, extra);
    }
    PlayHitSound(caster);
    Leech(caster, dealt, extra);
}

DamagedHasVistior CreateDamageHasCriticalPercent::CalculateFlatValueFromAttribute(Caster caster,
                                                                                  const Visitors& extra) {
    DamagedHasVistior record(damageType);
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    if (!unit) return record;
    const float rate = UseSetting ? PercentCriticalRate.value_ : unit->CriticalRate();
    const bool isCritical = Random::Battle().Chance(rate);
    // Unlike in CreateDamage, visitors change the whole amount here, not only the share of the attack.
    record.value_ = unit->AttackDamage() * PercentBasedOnCasterAttribute / 100;
    record.value_ = record.Accept(extra);
    if (isCritical) record.value_ *= FactorDamageCritical;
    record.IsCritical = isCritical;
    return record;
}

// --- Over time

void DoCreateDamage::Reset() {
    currentOverTime = 0;
    amount = 0;
    IsCompleted = false;
}

void DoCreateDamage::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                              const Visitors& extra) {
    if (IsCompleted) return;
    // The first tick comes at once, so 3 seconds with an interval of 1 make four ticks.
    if (currentOverTime >= Interval * static_cast<float>(amount)) CreateDamage(caster, targets, extra);
    currentOverTime += deltaTime;
    if (currentOverTime > Duration + deltaTime) Completed();
}

float DoCreateDamage::CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) {
    const Ref<BaseCharacter> self = caster.As<BaseCharacter>();
    if (!self) return flatDamage.Accept(extra);
    return self->AttackDamage() * PercentBasedOnCasterAttribute.Accept(extra) / 100 +
           flatDamage.Accept(extra) +
           PercentBasedOnMaxHPCaster.Accept(extra) * static_cast<float>(self->MaxHP()) / 100;
}

void DoCreateDamage::CreateDamage(Caster caster, const Characters& targets, const Visitors& extra) {
    const float base = std::ceil(CalculateFlatValueFromAttribute(caster, extra));
    ++amount;
    if (targets.empty()) return;
    Shaker::Shake(CameraShake);
    float dealt = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<BaseCharacter> target = targets[i].As<BaseCharacter>();
        if (!target || !target->IsTargetable()) continue;
        const int damage = RoundHalfEven(base * SkillDamage::Factor(caster, target));
        const ResultDamaged result =
            SkillDamage::DealExactly(caster, target, static_cast<float>(damage), damageType);
        if (result.Status != EResultDamaged::Block) dealt += result.Damaged;
        SpawnAt(EffectAtTarget, target->Position());
        SpawnOn(EffectOnTarget, target, true);
    }
    const Ref<ICharacter> self = caster.As<ICharacter>();
    if (self && dealt > 0) self->ReceiveHp(self, dealt * PercentLifeLeech / 100, 0);  // a plain heal
    if (caster) PlaySound(SFXname, caster, caster->Position());
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(DamagedAction, MEMBERS(SFXname, damageType, EffectAtTarget, EffectOnTarget));
DESCRIBE(CreateDamage, Extends<DamagedAction>(),
         MEMBERS(PercentBasedOnCasterAttribute, PercentLifeLeech, CameraShake, Tag));
DESCRIBE(CreateDamageAndSubAction, Extends<CreateDamage>(), MEMBERS(subActionWhenTargetDead));
DESCRIBE(CreateDamageHasCriticalPercent, Extends<CreateDamage>(),
         MEMBERS(UseSetting, PercentCriticalRate, FactorDamageCritical));
DESCRIBE(DoCreateDamage,
         MEMBERS(SFXname, CameraShake, PercentBasedOnMaxHPCaster, PercentBasedOnCasterAttribute, flatDamage,
                 damageType, PercentLifeLeech, Duration, Interval, EffectAtTarget, EffectOnTarget));
}  // namespace talvenor
