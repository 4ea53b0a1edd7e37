/*
 * Three abilities that wrap the base class's steps with handlers of their own. One gives all its
 * action controllers a shared cast point, one sets up transitions and picks the one to follow, and
 * one holds back its updates until enough triggers have fired. Whatever Initialize hooks up or
 * starts is undone in Exit, so the two calls must be paired.
 */
#include "spare/skills/Abilities.h"

#include "battle/skills/DescribeSkill.h"

namespace talvenor {

Vector3 AbilitySharedPrev::FindPrevPoint(const Ref<IEntity>& entity) {
    // Negative infinity marks a point not yet computed. The first request fills the cache and
    // later ones reuse it, unless IsUpdatePrev asks for a new point each time.
    if ((IsUpdatePrev || PrevCaching == Vector3(kUnknown)) && PrevShared)
        PrevCaching = PrevShared->Func(entity);
    return PrevCaching;
}

void AbilitySharedPrev::Initialize(AbilityController& controller) {
    PrevCaching = Vector3(kUnknown);
    // Fixes the point on entry, before the base class starts anything. Without it, the first
    // request through ModifyPrevPoint computes the point.
    if (IgnoreDelayTimeOfActionController) FindPrevPoint(controller.Marker());
    Ability::Initialize(controller);
    for (const auto& actions : ActionsController)
        actions->ModifyPrevPoint.Add<&AbilitySharedPrev::FindPrevPoint>(this);
}

void AbilitySharedPrev::Exit(AbilityController& controller) {
    for (const auto& actions : ActionsController)
        actions->ModifyPrevPoint.Remove<&AbilitySharedPrev::FindPrevPoint>(this);
    Ability::Exit(controller);
}

DESCRIBE(AbilitySharedPrev, Extends<Ability>(),
         MEMBERS(IsUpdatePrev, IgnoreDelayTimeOfActionController, PrevShared));

void StateAbility::Initialize(AbilityController& controller) {
    AbilityOverTime::Initialize(controller);
    for (const auto& transition : TriggerTransitions) transition->Init(controller);
    for (const auto& transition : Transitions) transition->Init(controller);
}

// The result still belongs to Transitions; null means that no condition holds.
Transition* StateAbility::CheckTransition(AbilityController& controller) {
    for (const auto& transition : Transitions)
        if (transition->Decision(controller)) return transition.get();
    return nullptr;
}

void StateAbility::Exit(AbilityController& controller) {
    AbilityOverTime::Exit(controller);
    if (IsTurnOffVFXWHenInterup) TurnOffVFX();
    for (const auto& transition : TriggerTransitions) transition->Exit(controller);
    for (const auto& transition : Transitions) transition->Exit(controller);
}

DESCRIBE(StateAbility, Extends<AbilityOverTime>(),
         MEMBERS(Transitions, TriggerTransitions, IsTurnOffVFXWHenInterup));

void LazyAbility::Initialize(AbilityController& controller) {
    countTrigged = 0;
    // Copied on the first entry and reused on later ones. Just the copies are initialized and
    // hooked, so Triggers stays as it was loaded.
    if (TriggersCopies.empty())
        for (const Ref<AbilityTrigger>& trigger : Triggers) TriggersCopies.push_back(CopyForBattle(trigger));
    for (const Ref<AbilityTrigger>& trigger : TriggersCopies) {
        trigger->Init(controller);
        trigger->TrueRaise.Add<&LazyAbility::CountTrigger>(this);
    }
    Ability::Initialize(controller);
}

void LazyAbility::Exit(AbilityController& controller) {
    for (const Ref<AbilityTrigger>& trigger : TriggersCopies) {
        if (!trigger) continue;
        trigger->TrueRaise.Remove<&LazyAbility::CountTrigger>(this);
        trigger->Exit(controller);
    }
    Ability::Exit(controller);
}

bool LazyAbility::IsTrigged() const {
    // The count restarts at zero on each entry and doesn't drop in between, so the ability stays
    // open once it has opened. An empty list passes at once with AND, as 0 >= 0, and otherwise
    // doesn't pass.
    return condition == TypeCondition::AND ? countTrigged >= Triggers.size() : countTrigged > 0;
}

void LazyAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (IsTrigged()) Ability::DoUpdate(controller, deltaTime);
}

DESCRIBE(LazyAbility, Extends<Ability>(), MEMBERS(Triggers, condition));

}  // namespace talvenor
