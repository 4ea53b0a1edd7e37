#include "battle/actions/BuffActions.h"

#include <algorithm>
#include <cmath>

#include "battle/actions/Shaker.h"
#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/InsideShape.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/UnitValues.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"

namespace talvenor {

std::string HarCCAttribute::ToString() const {
    constexpr float kTooLongToTell = 90;
    std::string text = Translate("Ability/UI_" + ToUpper(PropertiesName));
    if (valueModify.TotalTime > 0 && valueModify.TotalTime < kTooLongToTell)
        text += Format(" {0} ", valueModify.TotalTime) + Translate("UI_SECOND");
    return text;
}

namespace KSkill {

// --- Attack speed

void BuffAttackSpeed::Act(Caster caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target) continue;
        const SoftToken token =
            MakePooled<SoftCCValueTimer>(Duration, -Percent.value_, -Flat.value_, DecreaseBasedOnTime);
        newest_[target] = token;
        target->DoModifyAttackSpeed(token, caster.As<Object>());
    }
}
void BuffAttackSpeed::Remove(Caster caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        if (const SoftToken* token = newest_.Find(target); token && target)
            target->RemoveModifyAttackSpeed(*token, caster.As<Object>());
}
void BuffAttackSpeed::Reset() {
    for (const auto& [unit, token] : newest_)
        if (unit) unit->RemoveModifyAttackSpeed(token, unit);
}
void DebuffDecreaseAttackSpeed::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    BuffAttackSpeed::Remove(caster, targets, extra);
    newest_.clear();
}
void DebuffDecreaseAttackSpeed::Reset() {
    BuffAttackSpeed::Reset();
    newest_.clear();
}

// --- States

void BuffHardCC::Act(Caster caster, const Characters& targets, const Visitors&) {
    casterCached_ = caster;
    if (targets.empty()) return;
    if (!CameraShake.empty()) Shaker::Shake(CameraShake);
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target) continue;
        for (const HarCCAttribute& attribute : HardProperties) {
            const CCToken token =
                MakePooled<CCValueTimer>(attribute.valueModify.TotalTime, attribute.valueModify.IsForce);
            if (ToLower(attribute.PropertiesName).find("airbone") != std::string::npos &&
                !target->IsImmuned() && !target->IsCantChangedPosition()) {
                const Routine hop = AbilityManager::IEKnockUp(&target->Owner(), 0.8f, 8);
                AbilityManager::Instance().Run(hop);
            }
            if (EffectAtTarget) EffectAtTarget->SpawnAt(target->Position());
            if (const HardState* state = HardState::Find(attribute.PropertiesName))
                (target.Get()->*state->begin)(token, caster.As<Object>());
            caching_[target].push_back(token);
        }
    }
}
void BuffHardCC::TakeBack(const Ref<ICharacter>& target, Caster source) {
    const std::vector<CCToken> tokens = caching_.Get(target);
    for (size_t i = 0; i < std::min(tokens.size(), HardProperties.size()); ++i)
        if (const HardState* state = HardState::Find(HardProperties[i].PropertiesName); state && target)
            (target.Get()->*state->end)(tokens[i], source.As<Object>());
}
void BuffHardCC::Remove(Caster caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        TakeBack(target, caster);
        caching_.Remove(target);
    }
}
void BuffHardCC::Reset() {
    const auto remembered = std::exchange(caching_, {});
    if (!IsResetWhenEndAbility) return;
    caching_ = remembered;
    for (const auto& [unit, _] : remembered) TakeBack(unit, casterCached_);
    caching_.clear();
}

// --- Fury and healing

void DebuffDontReceiveMana::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        target->PrevExecuteManaChange.Add<&DebuffDontReceiveMana::ResultManaReceive>(this);
        caching_.push_back(target);
    }
}
void DebuffDontReceiveMana::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        if (target && std::ranges::find(caching_, target) != caching_.end())
            target->PrevExecuteManaChange.Remove<&DebuffDontReceiveMana::ResultManaReceive>(this);
}
void DebuffDontReceiveMana::Reset() {
    for (const Ref<ICharacter>& unit : caching_)
        if (unit) unit->PrevExecuteManaChange.Remove<&DebuffDontReceiveMana::ResultManaReceive>(this);
}
std::string DebuffDontReceiveMana::ToString() const { return Translate("Ability/UI_DONTRECEIVEMANA"); }

void DebuffHealing::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        target->PreReceiveHp.Add<&DebuffHealing::DecreaseHPHealing>(this);
        target->OnRealDead.Add<&DebuffHealing::DoWhenTargetBeDead>(this);
        caching_.push_back(target);
    }
}
void DebuffHealing::DoWhenTargetBeDead(const Ref<ICharacter>& target) {
    if (!target) return;
    target->PreReceiveHp.Remove<&DebuffHealing::DecreaseHPHealing>(this);
    target->OnRealDead.Remove<&DebuffHealing::DoWhenTargetBeDead>(this);
}
void DebuffHealing::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) DoWhenTargetBeDead(target);
}
void DebuffHealing::Reset() {
    for (const Ref<ICharacter>& unit : caching_) DoWhenTargetBeDead(unit);
}

// --- Damage taken

void TakeMoreDamage::Act(Caster, const Characters& targets, const Visitors& extra) {
    extra_.insert(extra_.end(), extra.begin(), extra.end());
    for (const Ref<ICharacter>& target : targets)
        if (const Ref<BaseCharacter> hero = target.As<BaseCharacter>()) {
            caching_.push_back(target);
            hero->OnRecalculateDamaged.Add<&TakeMoreDamage::RecalCulate>(this);
        }
}
int TakeMoreDamage::RecalCulate(float damage, DamageType type, bool, const Ref<BaseCharacter>&,
                                const Ref<BaseCharacter>&) {
    const bool isMeant = (static_cast<int>(dmgType) & static_cast<int>(type)) != 0;
    return isMeant ? RoundHalfEven(Percent.Accept(extra_) * damage) : 0;
}
void TakeMoreDamage::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        const auto at = std::ranges::find(caching_, target);
        if (at == caching_.end() || !target) continue;
        target.As<BaseCharacter>()->OnRecalculateDamaged.Remove<&TakeMoreDamage::RecalCulate>(this);
        caching_.erase(at);
    }
}
void TakeMoreDamage::Reset() {
    for (const Ref<ICharacter>& unit : caching_)
        if (unit) unit.As<BaseCharacter>()->OnRecalculateDamaged.Remove<&TakeMoreDamage::RecalCulate>(this);
    caching_.clear();
    extra_.clear();
}

// --- HP

void BuffHpBasedOnOwnerHp::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    const Ref<ICharacter> self = caster.As<ICharacter>();
    if (targets.empty() || !self) return;
    const float toShield = PercentHpChangedToShield;
    if (PercentHPBasedOnCaserAttackDamage >= 0)
        HealingSystem::Heal(self, targets, PercentHPBasedOnCaserAttackDamage * self->AttackDamage() * 0.01f,
                            extra, toShield);
    HealingSystem::HealBasedOnAnotherHp(self, targets, HPPercent.value_, _Type, BasedOnCaster, extra,
                                        toShield);
    if (!targetEffectSettings) return;
    for (const Ref<ICharacter>& target : targets)
        if (target) targetEffectSettings->InitChange(target->GetTransform());
}

void IncreaseMaxHP::Act(Caster, const Characters& targets, const Visitors& extra) {
    const float share = PercentMaxHP.Accept(extra);
    const int flat = static_cast<int>(FlatMaxHP.Accept(extra));
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        const int old = target->MaxHP();
        target->SetMaxHP(old + flat + CeilToInt(share * static_cast<float>(old)));
    }
}

// --- A place

void BuffInsideShape::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                               const Visitors& extra) {
    if (IsCompleted) return;
    currentOverTime += deltaTime;
    ExecuteCharacterIntoPlace(caster, InsideShape::Without(targets, CharacterInPlace, moved_), extra);
    ExecuteCharacterMoveToOutSide(caster, InsideShape::Without(CharacterInPlace, targets, moved_), extra);
    CharacterInPlace = targets;
    if (currentOverTime >= Interval * static_cast<float>(amount + 1)) {
        ++amount;
        ExecuteCharacterInPlace(caster, targets, extra);
    }
    if (currentOverTime < TimeExists) return;
    ExecuteWhenCompleted(caster, CharacterInPlace, extra);
    Completed();
}

}  // namespace KSkill

DESCRIBE(HarCCAttribute, Member<&Self::PropertiesName>(), Member<&Self::valueModify>());

using namespace KSkill;
DESCRIBE(BuffAttackSpeed, Member<&Self::Percent>(), Member<&Self::Flat>(), Member<&Self::Duration>(),
         Member<&Self::DecreaseBasedOnTime>());
DESCRIBE(DebuffDecreaseAttackSpeed, Extends<BuffAttackSpeed>());
DESCRIBE(BuffHardCC, Member<&Self::HardProperties>(), Member<&Self::IsResetWhenEndAbility>(),
         Member<&Self::EffectAtTarget>(), Member<&Self::CameraShake>());
DESCRIBE(DebuffDontReceiveMana);
DESCRIBE(DebuffHealing, Member<&Self::percentDecreaseHealing>());
DESCRIBE(TakeMoreDamage, Member<&Self::Percent>(), Member<&Self::dmgType>());
DESCRIBE(BuffHpBasedOnOwnerHp, Member<&Self::PercentHPBasedOnCaserAttackDamage>(), Member<&Self::HPPercent>(),
         Member<&Self::BasedOnCaster>(), Member<&Self::_Type>(), Member<&Self::PercentHpChangedToShield>(),
         Member<&Self::targetEffectSettings>());
DESCRIBE(IncreaseMaxHP, Member<&Self::PercentMaxHP>(), Member<&Self::FlatMaxHP>());
DESCRIBE(BuffInsideShape, Member<&Self::Interval>(), Member<&Self::TimeExists>());

}  // namespace talvenor
