/*
 * Actions that change units' numbers, stats or skill power and record what they gave, so that it
 * can be taken back. Act makes and records the changes, Remove undoes them for the given targets,
 * and Reset undoes what is still recorded only if the action's flag asks for it. StealAttribute
 * builds on the records of ModifierAttribute and adds a second set for what the caster gained.
 * Forgetting a record differs from taking it back: the change stays on the unit, out of this
 * action's reach.
 */
#include "battle/actions/AttributeActions.h"

#include "battle/presentation/EffectBehaviour.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor::KSkill {
namespace {

/// Copies the template as the chosen kind of token.
SoftToken Init(const SoftCCValueTimer& original, TypeModify type) {
    using Kind = SoftCCValueTimer::Kind;
    // The action's type decides the kind, whatever kind the template has. NONE becomes Plain.
    const Kind kind = type == TypeModify::BUFF          ? Kind::Buff
                      : type == TypeModify::DEBUFF      ? Kind::Debuff
                      : type == TypeModify::BUFFCONST   ? Kind::BuffConst
                      : type == TypeModify::DEBUFFCONST ? Kind::DebuffConst
                                                        : Kind::Plain;
    return MakePooled<SoftCCValueTimer>(original, kind);
}

void StopEffect(const Ref<SceneObject>& effect) {
    if (!effect) return;
    if (EffectBehaviour* life = effect->Get<EffectBehaviour>()) life->StopEffect();
}

}  // namespace

void Change(ChangedNumbers& changed, const Ref<ICharacter>& unit,
            const std::vector<AttributeToChange>& changes, const Visitors& extra) {
    // Names that match no number are skipped. The visitors in `extra` can alter NewValue, but
    // percent is passed on as it is.
    for (const AttributeToChange& change : changes)
        if (const UnitNumber* number = UnitNumber::Find(change.PropertiesName))
            changed.Add(unit, *number, FlatValue(change.NewValue).Accept(extra), change.percent);
}

// --- ModifierAttribute

void ModifierAttribute::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    // Drops only finished tokens. Those of earlier uses that still run stay recorded, so Remove
    // can reach them.
    tokens_.ForgetIf([](const auto& entry) { return entry.token->IsCompleted(); });
    const bool isDebuff = TypeBuff == TypeModify::DEBUFF || TypeBuff == TypeModify::DEBUFFCONST;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        // The roll comes before the null check, so null targets are rolled for too. Swapping the
        // two could change the results for later targets.
        if (!Random::Battle().Chance(PercentCanModify) || !target) continue;
        // Either resistance alone stops the debuff, including PropertiesChanged. With 20 and 50
        // percent, it gets through in 0.8 * 0.5 = 40 percent of cases.
        if (isDebuff && (Random::Battle().Chance(target->ResistDebuff()) ||
                         Random::Battle().Chance(target->ResistNegativeSoft())))
            continue;
        const Ref<SceneObject> effect = SpawnOn(effectInTarget, target);
        for (const AttributeSoftToChange& change : SoftProperties) {
            const std::optional<Stat> stat = FindStat(change.PropertiesName);
            if (!stat) continue;
            const SoftToken token = Init(change.valueModify, TypeBuff);
            // Hooked up before the token is added, because adding can already end it. All tokens
            // of a target share the effect, so the first one removed stops it.
            if (effect) token->DoRemove.Add([effect] { StopEffect(effect); });
            tokens_.Add(target, *stat, token, caster.As<Object>());
        }
        Change(AllCharacterModified, target, PropertiesChanged, extra);
    }
}

void ModifierAttribute::Remove(Caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        AllCharacterModified.TakeBack(target);
        tokens_.TakeBack(target);
    }
}

void ModifierAttribute::Reset() {
    // Without the flag the records are kept, so a later Remove can still take the changes back.
    if (!IsResetWhenEndSkill) return;
    AllCharacterModified.TakeBackAll();
    tokens_.TakeBackAll();
}

// --- StealAttribute

void StealAttribute::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    // What earlier uses stole stays with the caster until its time runs out; ReturnStats and Reset
    // no longer reach it.
    stolen_.ForgetAll();
    const Ref<ICharacter> thief = caster.As<ICharacter>();
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target || !Random::Battle().Chance(PercentCanModify)) continue;
        victimDeaths_.AddOnce(this, target);
        SpawnOn(effectInTarget, target);
        for (const AttributeSoftToChange& change : SoftProperties) {
            const std::optional<Stat> stat = FindStat(change.PropertiesName);
            if (!stat) continue;
            const SoftToken lost = MakePooled<SoftCCValueTimer>(change.valueModify, change.valueModify.kind);
            // The caster gains the opposite of what Add reports: -12 for the target becomes a flat
            // 12 for the caster. The gain lasts for TimeSteal, however long the loss lasts.
            const float by = tokens_.Add(target, *stat, lost, caster.As<Object>());
            // If the target's resistance has ended the change at once, there is nothing to steal.
            if (thief && !lost->IsCompleted())
                stolen_.Add(thief, *stat, MakePooled<SoftCCValueTimer>(TimeSteal, 0.0f, -by), target);
        }
        Change(AllCharacterModified, target, PropertiesChanged, extra);
    }
}

// Only forgets the entries, so the caster keeps the stats and a later ReturnStats or Reset finds
// nothing to take back for this unit.
void StealAttribute::WhenTargetDead(const Ref<ICharacter>& unit) {
    stolen_.ForgetIf([&](const auto& entry) { return entry.source == unit; });
}

void StealAttribute::ReturnStats(const Ref<ICharacter>& target) {
    stolen_.TakeBackIf([&](const auto& entry) { return entry.source == target; });
}

// Gives the targets their stats back but leaves the caster's gains alone; ReturnStats and Reset
// deal with those.
void StealAttribute::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    ModifierAttribute::Remove(caster, targets, extra);
    for (const Ref<ICharacter>& target : targets) victimDeaths_.Remove(this, target);
}

void StealAttribute::Reset() {
    if (IsResetWhenEndSkill) {
        stolen_.TakeBackAll();
        if (KeepStatsWhenTargetDead) victimDeaths_.Clear(this);
    }
    ModifierAttribute::Reset();
}

// --- ModifyAttackRange

void ModifyAttackRange::Act(Caster, const Characters& targets, const Visitors& extra) {
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        SpawnOn(_Vfx, target);
        changed_.Add(target, UnitNumber::AttackRange, range.Accept(extra));
    }
}
void ModifyAttackRange::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        if (_Vfx && target) _Vfx->RemoveFrom(target->GetTransform());
        changed_.TakeBack(target);
    }
}
void ModifyAttackRange::Reset() {
    TurnOff(_Vfx);
    if (IsResetWhenCompleted) changed_.TakeBackAll();
    // Runs with or without the flag. Without it, the changed range stays on the units and a later
    // Remove can't undo it.
    changed_.ForgetAll();
}

// --- SpellPower

void SpellPower::Act(Caster caster, const Characters& targets, const Visitors&) {
    if (!upgradePowerSpell) return;
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        // Each target gets its own copy, since the critical chance is that target's own. Writing
        // it into the shared template would let the last target decide for all.
        auto power = std::make_shared<UpgradePowerSpell>(*upgradePowerSpell);
        power->canCritical.PercentCrit = target->CriticalRate();
        // Without a caster the target itself is the owner. The record keeps the owner because
        // removal has to name the same one.
        const Ref<Object> owner = caster ? caster.As<Object>() : Ref<Object>(target);
        target->AddUpgradePowerSpell(owner, power);
        // Leaves one record per unit, so Remove and Reset take back only the latest power lent to
        // it.
        std::erase_if(lent_, [&](const Lent& lent) { return lent.unit == target; });
        lent_.push_back({owner, target, std::move(power)});
    }
}
void SpellPower::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        std::erase_if(lent_, [&](const Lent& lent) {
            // A null target matches records whose unit is null; they are dropped without a call.
            if (lent.unit != target) return false;
            if (target) target->RemoveUPgradePowerSpell(lent.owner, lent.power);
            return true;
        });
}
void SpellPower::Reset() {
    if (!IsRemoveWhenEndSkill) return;
    for (const Lent& lent : lent_)
        if (lent.unit) lent.unit->RemoveUPgradePowerSpell(lent.owner, lent.power);
    lent_.clear();
}

}  // namespace talvenor::KSkill

namespace talvenor {
DESCRIBE(AttributeToChange, MEMBERS(PropertiesName, NewValue, percent));
DESCRIBE(AttributeSoftToChange, MEMBERS(PropertiesName, valueModify));

using namespace KSkill;
DESCRIBE(ModifierAttribute,
         MEMBERS(effectInTarget, PropertiesChanged, SoftProperties, PercentCanModify, TypeBuff,
                 IsResetWhenEndSkill));
DESCRIBE(StealAttribute, Extends<ModifierAttribute>(), MEMBERS(KeepStatsWhenTargetDead, TimeSteal));
DESCRIBE(ModifyAttackRange, MEMBERS(range, IsResetWhenCompleted, _Vfx));
DESCRIBE(SpellPower, MEMBERS(IsRemoveWhenEndSkill, upgradePowerSpell));
}  // namespace talvenor
