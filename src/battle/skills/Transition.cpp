#include "battle/skills/Transition.h"

#include "battle/skills/AbilityController.h"
#include "battle/skills/DescribeSkill.h"

namespace talvenor {

bool KSkillHelper::Result(float value, float decision, RelativeValue relative) {
    switch (relative) {
        case RelativeValue::Equal:
            return value == decision;
        case RelativeValue::Large:
            return value > decision;
        case RelativeValue::LargeEqual:
            return value >= decision;
        case RelativeValue::Smaller:
            return value < decision;
        case RelativeValue::SmallerEqual:
            return value <= decision;
    }
    return false;
}

bool AbilityTrigger::RaiseOnce(AbilityController& controller) {
    if (Counter++ == 0) TrueRaise(controller);
    return true;
}

void TransitionCondition::Init(AbilityController& controller) {
    isTrue_ = false;
    if (TriggersCopies.empty())
        for (const Ref<AbilityDecision>& decision : Triggers)
            TriggersCopies.push_back(copies_.Make(decision));
    for (const Ref<AbilityDecision>& decision : TriggersCopies) {
        decision->Reset();
        decision->Init(controller);
    }
}

bool TransitionCondition::Decision(AbilityController& controller) {
    for (const Ref<AbilityDecision>& decision : TriggersCopies)
        if (decision && decision->Decide(controller)) return isTrue_ = true;
    return false;
}

void TransitionCondition::Exit(AbilityController& controller) {
    for (const Ref<AbilityDecision>& decision : TriggersCopies)
        if (decision) decision->Exit(controller);
}

void TransitionTrigger::Init(AbilityController& controller) {
    isTrue_ = false;
    CountTriggerIsTrue = 0;
    if (TriggersCopies.empty())
        for (const Ref<AbilityTrigger>& trigger : Triggers) TriggersCopies.push_back(copies_.Make(trigger));
    for (const Ref<AbilityTrigger>& trigger : TriggersCopies) {
        trigger->Init(controller);
        trigger->TrueRaise.Add<&TransitionTrigger::WhenTriggerIsTrue>(this);
    }
}

void TransitionTrigger::WhenTriggerIsTrue(AbilityController& controller) {
    ++CountTriggerIsTrue;
    if (condition != TypeCondition::AND || CountTriggerIsTrue == Triggers.size())
        TransitionToState(controller);
}

void TransitionTrigger::TransitionToState(AbilityController& controller) {
    isTrue_ = true;
    Exit(controller);
    controller.TurnOffAllVFXCurrentAbility();
    controller.ChangeToCopyOf(TrueState);
}

void TransitionTrigger::Exit(AbilityController& controller) {
    CountTriggerIsTrue = 0;
    for (const Ref<AbilityTrigger>& trigger : TriggersCopies) {
        if (!trigger) continue;
        trigger->TrueRaise.Remove<&TransitionTrigger::WhenTriggerIsTrue>(this);
        trigger->Exit(controller);
    }
}

DESCRIBE(AbilityDecision);
DESCRIBE(AbilityTrigger);
DESCRIBE(Transition, MEMBERS(TrueState, FalseState));
DESCRIBE(TransitionCondition, Extends<Transition>(), MEMBERS(condition, Triggers));
DESCRIBE(TransitionTrigger, Extends<Transition>(), MEMBERS(condition, Triggers));

}  // namespace talvenor
