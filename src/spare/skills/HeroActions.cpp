/*
 * Hero skill actions that deal damage, heal, shield, stun or build up reactive armour. Those that
 * start further actions keep a separate copy for each start, so that one can end without touching
 * the others. Callbacks that come later, on a kill or a full stack, use what Act saved, so Act
 * must run first.
 */
#include "spare/skills/HeroActions.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/presentation/ProfileDummyHero.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/Comparers.h"
#include "battle/targeting/FinderCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(LightingAttack, Extends<KSkill::CreateDamage>(), Member<&Self::LightingEffect_>("_LightingEffect"));

void LightingAttack::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    CreateDamage::Act(caster, targets, extra);
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    // The damage is already done here; without a unit as caster there is just no point to draw the
    // rays from.
    if (!unit) return;
    const Vector3 start = ProfileDummyHero::Torso(unit);
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        VFXSettings::Stretch(SpawnAt(LightingEffect_, start), start, ProfileDummyHero::Torso(target));
    }
}

DESCRIBE(DiggyHealing, MEMBERS(brew));

void DiggyHealing::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    brew.Give(caster.As<BaseCharacter>(), targets, extra);
}

namespace KSkill {

void ShieldAndSubWhenHasExisted::AddShield(Unit victim, Caster caster, const Visitors& extra) {
    CreateShield::AddShield(victim, caster, extra);
    Ref<Action> action = CopyForBattle(SubAction);
    if (!action) return;
    // Recorded before it acts, so that a Break during Act still finds the action and ends it.
    running_[victim] = action;
    action->Act(caster, {victim}, extra);
}
void ShieldAndSubWhenHasExisted::End(Unit unit) {
    const Ref<Action> action = running_.Get(unit);
    // The entry goes before the action is reset, so a nested End for the same unit finds nothing.
    // The key is copied because Reset passes in the key of this very entry.
    running_.Remove(Ref<ICharacter>(unit));
    if (!action) return;
    action->Reset();
    GiveBack(action);
}
void ShieldAndSubWhenHasExisted::Break(Unit unit) {
    CreateShield::Break(unit);
    End(unit);
}
void ShieldAndSubWhenHasExisted::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    CreateShield::Remove(caster, targets, extra);
    for (const Ref<ICharacter>& target : targets) End(target);
}
void ShieldAndSubWhenHasExisted::Reset() {
    // End erases from running_, so the first entry is taken until none is left, instead of
    // iterating over the map.
    CreateShield::Reset();
    while (!running_.empty()) End(running_.At(0).first);
}

}  // namespace KSkill

using KSkill::ShieldAndSubWhenHasExisted;
DESCRIBE(ShieldAndSubWhenHasExisted, Extends<KSkill::ShieldBasedOnMaxHp>(), MEMBERS(SubAction));
DESCRIBE(GolemusPassive1, Extends<ShieldAndSubWhenHasExisted>(), MEMBERS(IsFreshedWhenKillSomeOne));

void GolemusPassive1::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    extra_ = extra;
    // Hooked before the shields are given, so that a kill during the base Act is already heard.
    for (const Ref<ICharacter>& target : targets) kills_.AddOnce(this, target);
    ShieldAndSubWhenHasExisted::Act(caster, targets, extra);
}

void GolemusPassive1::ResetShield(Unit killer, Unit) {
    if (!killer || killer->IsDied() || !Owner) return;
    // AddShield also starts a new copy of SubAction, since Break ended the old one along with the
    // shield.
    if (!IsContains(killer)) return AddShield(killer, Owner, extra_);
    Refill(killer, Owner, extra_);
}

void GolemusPassive1::Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    ShieldAndSubWhenHasExisted::Remove(caster, targets, extra);
    for (const Ref<ICharacter>& target : targets) kills_.Remove(this, target);
}

void GolemusPassive1::Reset() {
    // Unhooks first, so that a kill during the reset can't bring a shield back.
    kills_.Clear(this);
    ShieldAndSubWhenHasExisted::Reset();
}

DESCRIBE(GolemPassive1Level3, MEMBERS(TimeStun, MaxStun, PercentHPConvert, TimeStunConvert, UnitIncrease));

void GolemPassive1Level3::Act(KSkill::Caster caster, const Characters& targets, const Visitors&) {
    const Ref<ICharacter> golem = caster.As<ICharacter>();
    if (!golem) return;
    // Worked out once, so all targets are stunned for the same time, though each gets a timer of
    // its own.
    const float seconds = DurationByLostHp(*golem, TimeStun, TimeStunConvert, UnitIncrease, MaxStun);
    for (size_t i = 0; i < targets.size(); ++i)
        if (const Ref<ICharacter> target = targets[i])
            target->DoStun(MakePooled<CCValueTimer>(seconds), golem);
}

DESCRIBE(NamaHealing, MEMBERS(PercentHealingBasedOnAttack));

void NamaHealing::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    const Ref<ICharacter> nama = caster.As<ICharacter>();
    if (!nama) return;
    Characters healed;
    std::ranges::copy_if(targets, std::back_inserter(healed), [&](const Ref<ICharacter>& unit) {
        return unit && !KRulesFind::IsFriend(nama, unit);
    });
    // The percentage is a plain factor: 0.5 with 200 attack asks for a heal of 100, with extra
    // passed on separately.
    HealingSystem::Heal(nama, healed, PercentHealingBasedOnAttack * nama->AttackDamage(), extra, 0);
}

DESCRIBE(TimblePassive1Level3, Extends<KSkill::ReactiveArmor>(), MEMBERS(subAction));

void TimblePassive1Level3::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    // DoWhenReachMaxStack receives just the unit, so the rest is saved here, before the base Act
    // can add stacks.
    caster_ = caster;
    extra_ = extra;
    ReactiveArmor::Act(caster, targets, extra);
}

void TimblePassive1Level3::DoWhenReachMaxStack(const Ref<ICharacter>& unit) {
    Running& started = running_.emplace_back(unit, subAction);
    // The actions are copied before they start, so that runs don't share state. The list keeps
    // this reference valid even if DoSubAct leads to another run being added.
    started.action.CopySubActions();
    started.action.DoSubAct(caster_, {unit}, extra_);
}

void TimblePassive1Level3::RemoveStack(const Ref<ICharacter>& unit) {
    ReactiveArmor::RemoveStack(unit);
    for (Running& each : running_)
        if (each.unit == unit) each.action.ResetSubAct();
    // Erased after the loop, because a unit can have several runs and erasing inside the loop
    // would break the iteration.
    std::erase_if(running_, [&](const Running& each) { return each.unit == unit; });
}

void TimblePassive1Level3::DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                                    const Visitors& extra) {
    ReactiveArmor::DoUpdate(caster, targets, deltaTime, extra);
    // Completed runs are skipped but stay in the list, so that RemoveStack, Remove and Reset still
    // reach them.
    for (Running& each : running_)
        if (!each.action.IsCompleted()) each.action.DoSubUpdate(caster, {each.unit}, deltaTime, extra);
}

void TimblePassive1Level3::Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    // Comes before the base class, so that the runs are still listed even if its Remove takes
    // stacks away through RemoveStack.
    for (Running& each : running_) each.action.RemoveSubAct(caster, {each.unit}, extra);
    ReactiveArmor::Remove(caster, targets, extra);
}

void TimblePassive1Level3::Reset() {
    ReactiveArmor::Reset();
    for (Running& each : running_) each.action.ResetSubAct();
    running_.clear();
}

}  // namespace talvenor
