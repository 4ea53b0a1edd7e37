/*
 * Lets units carry effects that fire on every n-th normal attack, and lets an action hand such
 * effects out. The counter in `CountedEffect` decides when an effect is due; `DoAct` of a derived
 * class then does the work and reports the use through `CountActivation`.
 * `GiveEffectOnNormalAttack` makes one copy of its effect per target, so that each target counts
 * for itself, and passes the copy's event on to its own listeners. Copies of actions are either
 * owned by the effect or borrowed from the giver's `lent_`, and `Reset` of the giver must hand the
 * borrowed ones back.
 */
#include "battle/actions/NormalAttackEffects.h"

#include <algorithm>

#include "battle/presentation/EffectBehaviour.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/BaseController.h"
#include "engine/core/Reused.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "foundation/EnumExtension.h"

namespace talvenor {
namespace EffectOnNormalAttack {

// The effect is due one count before the n-th: with `stack` = 3, `IsTrigger` holds from `current_`
// = 2. So the projectile's name reaches the controller before the attack that is to use it.
void CountedEffect::DoIncreaseCounter() {
    ++current_;
    if (!IsTrigger() || NewProjectileName.empty()) return;
    if (const Ref<BaseCharacter> hero = _Owner.As<BaseCharacter>())
        hero->Controller().ProjectileTempChange = NewProjectileName;
}

// The counter may go below zero here. With `stack` = 3 and `current_` = 2, an effect on the caster
// is left at -1 and any other type at -2, `All` included. Later counts, or `CountActivation`,
// bring it back to 0.
void CountedEffect::IncreaseAmountCounter() {
    // An effect on the victim gets here when the attack is made, but the attack is counted again when it hits
    // or misses. So one more is subtracted here.
    current_ -= type == EEffectOnNormalAttack::OnCaster ? stack : stack + 1;
    // A visual effect that is still held isn't spawned a second time; `TurnOffVFXWhenAttack` lets
    // go of it and so allows the next one.
    if (rigInGame_) return;
    if (const Ref<SceneObject> shown = SpawnOn(_Vfx, _Owner, true))
        rigInGame_ = shown->Get<EffectBehaviour>();
}

void CountedEffect::TurnOffVFXWhenAttack() {
    if (rigInGame_) rigInGame_->StopEffect();
    rigInGame_ = nullptr;
}

// `amount_` starts at 0 and only rises between resets, so it never equals an `AmountExecuteEffect`
// of -1, and the effect has no limit.
void CountedEffect::CountActivation() {
    ++amount_;
    current_ = std::max(0, current_);
}

void CountedEffect::Reset() {
    current_ = amount_ = 0;
    TurnOff(_Vfx);
}

// The list is emptied first because the assignment in `CopyFor` also brings over the `actions_` of
// the source, which this effect must not run.
void Effect::CopyActions(BattleCopies* lender) {
    actions_.clear();
    for (const Ref<KSkill::Action>& act : _Acts)
        actions_.push_back(lender ? lender->Make(act) : CopyForBattle(act));
}
void Effect::GiveActionsBack(BattleCopies& lender) const {
    for (const Ref<KSkill::Action>& act : actions_) lender.GiveBack(act);
}

// A failed roll still counts as a use and still raises `OnAttackted`. With `AmountExecuteEffect` =
// 2, the effect is over after two attempts, even if neither ran the actions.
void Effect::DoAct(KSkill::Caster executer, const Characters& targets, const Visitors& extra) {
    if (IsCompleted()) return;
    if (Random::Battle().Chance(_PercentApplyEffect)) ActAll(actions_, executer, targets, extra);
    CountActivation();
    OnAttackted(*this);
}

// Compares identity with the copies that really run, so an action from `_Acts` itself isn't found.
bool Effect::ContainsAction(const KSkill::Action& action) const {
    return std::ranges::any_of(actions_, [&](const auto& act) { return act.Get() == &action; });
}

// This also drops the listeners, so whoever wants to hear of the effect afterwards must subscribe
// again.
void Effect::Reset() {
    OnAttackted.Clear();
    for (const Ref<KSkill::Action>& act : actions_)
        if (act) act->Reset();
    CountedEffect::Reset();
}

std::shared_ptr<Effect> CopyFor(const Ref<ICharacter>& unit, const Effect& effect, EEffectOnNormalAttack type,
                                BattleCopies* lender) {
    // The assignment has to come first, as it overwrites the owner, the type and the actions that
    // are set after it.
    auto copy = MakeReused<Effect>();
    *copy = effect;
    copy->_Owner = unit;
    copy->type = type;
    copy->CopyActions(lender);
    return copy;
}

}  // namespace EffectOnNormalAttack

// --- Effects of single heroes

void DecreaseDefenseOnHit::Init() {
    CountedEffect::Init();
    caching_.clear();
}

// Keeps one debuff per target and deepens it with each hit, instead of adding a new one each time.
void DecreaseDefenseOnHit::DoAct(KSkill::Caster executer, const Characters& targets, const Visitors&) {
    const Ref<Object> source = executer.As<Object>();
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        const SoftToken before = caching_.Get(target);
        // The cached token may have run out, so it is reused only while the target still lists it
        // for this source. Otherwise a fresh token replaces it in the cache.
        if (before && target->Changes(Stat::Defense).IsExists(before, source)) {
            const float most = -Percent * static_cast<float>(MaxStack);
            // Values are negative, so `std::max` picks the weaker one and acts as the cap. With
            // `Percent` = 10 and `MaxStack` = 3, hits give -10, -20, -30 and then stay at -30. A
            // completed token starts over at -10.
            before->percent = before->IsCompleted() ? -Percent : std::max(most, before->percent - Percent);
            target->Restart(before, source);
            continue;
        }
        const SoftToken token = MakePooled<DebuffTimer_>(Duration, -Percent, 0.0f);
        caching_[target] = token;
        target->Give(Stat::Defense, token, source);
    }
    CountActivation();
}

void StunOnHit::DoAct(KSkill::Caster, const Characters& targets, const Visitors&) {
    if (IsCompleted()) return;
    // One roll decides for all targets together: either each of them is stunned or none.
    if (Random::Battle().Chance(_PercentApplyEffect))
        for (const Ref<ICharacter>& target : targets)
            if (target) target->DoStun(MakePooled<CCValueTimer>(TimeStun), this);
    CountActivation();
}

// --- GiveEffectOnNormalAttack

namespace KSkill {
namespace {

using EffectOnNormalAttack::Effect;
using EnumExtension::IsSet;

/// Returns true if the effect borrows the copies of its actions from the action that gave it. An effect on
/// the attacker itself outlasts that action, so it has copies of its own.
bool BorrowsActions(EEffectOnNormalAttack type) { return !IsSet(type, EEffectOnNormalAttack::OnCaster); }

}  // namespace

void GiveEffectOnNormalAttack::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        // With type `All`, both calls below register the same copy, so the two places share one
        // counter. Such a copy owns its actions, because the type includes `OnCaster`.
        const std::shared_ptr<Effect> copy =
            CopyFor(target, effect, type, BorrowsActions(type) ? &lent_ : nullptr);
        copy->OnAttackted.Add<&GiveEffectOnNormalAttack::OnFired>(this);
        if (IsSet(type, EEffectOnNormalAttack::OnTarget)) target->AddEffectOnNormalAttack(copy);
        if (IsSet(type, EEffectOnNormalAttack::OnCaster)) target->EffectOnCasterWhenAttack_AddEffect(copy);
        given_[target] = copy;
    }
}
void GiveEffectOnNormalAttack::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        if (const auto* given = given_.Find(target); given && target) target->RemoveEffect(*given);
        given_.Remove(target);
    }
}
// The effect is shared, so it may outlive its entry here; without listeners it can't call back
// into this action. The map is cleared last because the loop still reads from it.
void GiveEffectOnNormalAttack::Reset() {
    for (const auto& [unit, given] : given_) {
        if (unit) unit->RemoveEffect(given);
        given->OnAttackted.Clear();
        if (BorrowsActions(given->type)) given->GiveActionsBack(lent_);
    }
    given_.clear();
}

}  // namespace KSkill

using EffectOnNormalAttack::CountedEffect;
using EffectOnNormalAttack::Effect;
// Only settings are listed. The owner, the type and the counters belong to a single use and are
// set at run time.
DESCRIBE(CountedEffect, MEMBERS(_PercentApplyEffect, stack, AmountExecuteEffect, _Vfx, NewProjectileName));
DESCRIBE(Effect, Extends<CountedEffect>(), MEMBERS(_Acts));
DESCRIBE(DecreaseDefenseOnHit, Extends<CountedEffect>(), MEMBERS(Duration, Percent, MaxStack));
DESCRIBE(StunOnHit, Extends<CountedEffect>(), MEMBERS(TimeStun));

using KSkill::GiveEffectOnNormalAttack;
DESCRIBE(GiveEffectOnNormalAttack, MEMBERS(type, effect));

}  // namespace talvenor
