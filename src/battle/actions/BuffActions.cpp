/*
 * Actions that change attack speed, put units into hard states, add to damage taken, heal, raise
 * maximum HP and act on units in an area. Those for attack speed, states and damage taken keep
 * records or hooks from Act, which Remove uses for the given targets and Reset by a rule of its
 * own. Healing and maximum HP take effect at once and record nothing here to undo. BuffInsideShape
 * runs over time and compares each update's targets with the previous ones.
 */
#include "battle/actions/BuffActions.h"

#include "battle/actions/UnitMotions.h"
#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/presentation/Shaker.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/InsideShape.h"
#include "engine/core/Pooled.h"
#include "engine/math/Numbers.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/EnumExtension.h"

namespace talvenor {

std::string HarCCAttribute::ToString() const {
    constexpr float kTooLongToTell = 90;
    std::string text = Translate("Ability/UI_" + ToUpper(PropertiesName));
    // Tells the time only between 0 and 90, both excluded: 3 adds the number and the word for
    // seconds, while 90 leaves just the name.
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
        // Remembers only the newest change of each unit; the others run out.
        newest_.ForgetIf([&](const auto& entry) { return entry.unit == target; });
        // Percent and Flat are both negated, so a Percent of 20 makes a token with -20.
        newest_.Add(
            target, Stat::AttackSpeed,
            MakePooled<SoftCCValueTimer>(Duration, -Percent.value_, -Flat.value_, DecreaseBasedOnTime),
            caster.As<Object>());
    }
}
void BuffAttackSpeed::Remove(Caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) newest_.TakeBack(targets[i]);
}
void BuffAttackSpeed::Reset() {
    // Takes back only what units gave themselves. Changes from another caster run on, still
    // recorded for Remove.
    newest_.TakeBackIf([](const auto& entry) { return entry.source == entry.unit; });
}
void DebuffDecreaseAttackSpeed::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    BuffAttackSpeed::Remove(caster, targets, extra);
    // Also forgets units that were not among the targets; their changes run out by themselves.
    newest_.ForgetAll();
}
void DebuffDecreaseAttackSpeed::Reset() {
    BuffAttackSpeed::Reset();
    newest_.ForgetAll();
}

// --- States

void BuffHardCC::Act(Caster caster, const Characters& targets, const Visitors&) {
    if (targets.empty()) return;
    Shaker::Shake(CameraShake);
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target) continue;
        // Read once, before the loop over the states. Read inside it, the first state placed now
        // would make the second look like a repeat.
        const bool isHeld = placed_.Holds(target);
        for (const HarCCAttribute& attribute : HardProperties) {
            const std::optional<HardState> state = ParseEnum<HardState>(attribute.PropertiesName);
            if (!state) continue;
            const CCToken token =
                MakePooled<CCValueTimer>(attribute.valueModify.TotalTime, attribute.valueModify.IsForce);
            // If this action puts a unit into a state again, only a forced state is taken back later. Other
            // repeated states run out by themselves.
            const Ref<Object> source = caster.As<Object>();
            const bool isIn = isHeld && !token->IsForce ? target->Give(*state, token, source)
                                                        : placed_.Add(target, *state, token, source);
            if (!isIn) continue;  // refused
            // Comes after the check for refusal, so a unit that refuses the state isn't thrown up.
            if (*state == HardState::AirBone) ThrowSystem::KnockUp(target, 0.8f, 8);
            SpawnAt(EffectAtTarget, target->Position());
        }
    }
}
void BuffHardCC::Remove(Caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) placed_.TakeBack(targets[i]);
}
void BuffHardCC::Reset() {
    if (IsResetWhenEndAbility) placed_.TakeBackAll();
    // Runs even when the flag is off; the states then stay until their time is over, and Remove
    // can't end them early.
    placed_.ForgetAll();
}

// --- Damage taken

void TakeMoreDamage::Act(Caster, const Characters& targets, const Visitors& extra) {
    // Keeps the visitors because RecalCulate needs them later, when damage comes in. They add up
    // over repeated uses until Reset.
    extra_.insert(extra_.end(), extra.begin(), extra.end());
    for (const Ref<ICharacter>& target : targets) hooked_.Add(this, target);
}
// Gives the amount to add, or 0 for a type outside dmgType. Halves go to the even number: 0.25 of
// 50 is 12.5 and gives 12, while 0.25 of 54 is 13.5 and gives 14.
int TakeMoreDamage::RecalCulate(float damage, DamageType type, bool, const Ref<BaseCharacter>&,
                                const Ref<BaseCharacter>&) {
    const bool isMeant = EnumExtension::IsSet(dmgType, type);
    return isMeant ? RoundHalfEven(Percent.Accept(extra_) * damage) : 0;
}
void TakeMoreDamage::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Remove(this, target);
}
void TakeMoreDamage::Reset() {
    hooked_.Clear(this);
    extra_.clear();
}

// --- HP

void BuffHpBasedOnOwnerHp::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    const Ref<ICharacter> self = caster.As<ICharacter>();
    if (targets.empty() || !self) return;
    // Stays registered just while the heals below run. Every path after this point must reach the
    // matching Remove.
    ViewUltimate::Add(caster.As<BaseCharacter>(), this, targets);
    const float toShield = PercentHpChangedToShield;
    // A negative percentage turns this heal off. Otherwise it comes on top of the one below: 50
    // percent of 200 attack damage heals 100.
    if (PercentHPBasedOnCaserAttackDamage >= 0)
        HealingSystem::Heal(self, targets, PercentHPBasedOnCaserAttackDamage * self->AttackDamage() * 0.01f,
                            extra, toShield);
    HealingSystem::HealBasedOnAnotherHp(self, targets, HPPercent.value_, _Type, BasedOnCaster, extra,
                                        toShield);
    ViewUltimate::Remove(this);
    if (!targetEffectSettings) return;
    for (const Ref<ICharacter>& target : targets)
        if (target) targetEffectSettings->InitChange(target->GetTransform());
}

void IncreaseMaxHP::Act(Caster, const Characters& targets, const Visitors& extra) {
    const float share = PercentMaxHP.Accept(extra);
    const int flat = TruncToInt(FlatMaxHP.Accept(extra));
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        // The flat part is cut to a whole number and the share is rounded up. With 20.7 flat and a
        // share of 0.1, a unit with 1005 gets 20 + 101 = 121 more.
        const int more = flat + CeilToInt(share * static_cast<float>(target->MaxHP()));
        // The sum saturates, so a huge bonus can't overflow into a negative maximum.
        target->SetMaxHP(SaturatedSum(target->AttributeRef->baseAttr.maxHP, more));
    }
}

// --- An area

void BuffInsideShape::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                               const Visitors& extra) {
    if (IsCompleted) return;
    currentOverTime += deltaTime;
    // Units that came in are handled before those that left, and both before the interval step,
    // which therefore sees the new list.
    if (targets != CharacterInPlace) {
        ExecuteCharacterIntoPlace(caster, InsideShape::Without(targets, CharacterInPlace, moved_), extra);
        ExecuteCharacterMoveToOutSide(caster, InsideShape::Without(CharacterInPlace, targets, moved_), extra);
        CharacterInPlace = targets;
    }
    // The first step comes after a full interval: with 0.5, at 0.5, 1.0 and so on. One update
    // makes at most one step, so after a long frame the following updates catch up.
    if (currentOverTime >= Interval * static_cast<float>(amount + 1)) {
        ++amount;
        ExecuteCharacterInPlace(caster, targets, extra);
    }
    // Checked after the interval step, so a step due exactly at the end still runs before
    // completion.
    if (currentOverTime < TimeExists) return;
    ExecuteWhenCompleted(caster, CharacterInPlace, extra);
    Completed();
}

}  // namespace KSkill

DESCRIBE(HarCCAttribute, MEMBERS(PropertiesName, valueModify));

using namespace KSkill;
DESCRIBE(BuffAttackSpeed, MEMBERS(Percent, Flat, Duration, DecreaseBasedOnTime));
DESCRIBE(DebuffDecreaseAttackSpeed, Extends<BuffAttackSpeed>());
DESCRIBE(BuffHardCC, MEMBERS(HardProperties, IsResetWhenEndAbility, EffectAtTarget, CameraShake));
DESCRIBE(TakeMoreDamage, MEMBERS(Percent, dmgType));
DESCRIBE(BuffHpBasedOnOwnerHp,
         MEMBERS(_Tag, PercentHPBasedOnCaserAttackDamage, HPPercent, BasedOnCaster, _Type,
                 PercentHpChangedToShield, targetEffectSettings));
DESCRIBE(IncreaseMaxHP, MEMBERS(PercentMaxHP, FlatMaxHP));
DESCRIBE(BuffInsideShape, MEMBERS(Interval, TimeExists));

}  // namespace talvenor
