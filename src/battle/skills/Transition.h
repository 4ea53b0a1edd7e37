#pragma once

#include <vector>

#include "battle/skills/Ability.h"
#include "battle/skills/BaseAbility.h"
#include "engine/core/Event.h"

namespace talvenor {

ENUM(RelativeValue, int, Equal = 0, Large = 1, LargeEqual = 2, Smaller = -1, SmallerEqual = -2)

namespace KSkillHelper {
bool Result(float value, float decision, RelativeValue relative);
}

/// A condition of a transition, checked in each step.
class AbilityDecision : public KScriptableObject {
public:
    virtual void Init(AbilityController&) {}
    virtual bool Decide(AbilityController& controller) = 0;
    virtual void Exit(AbilityController&) {}
    virtual void Reset() {}
};

/// Watches the owner of an ability, and raises an event when its condition is met.
class AbilityTrigger : public KScriptableObject {
public:
    Event<void(AbilityController&)> TrueRaise;

    virtual void Init(AbilityController& controller) = 0;
    virtual bool Decide(AbilityController& controller) = 0;
    virtual void Exit(AbilityController& controller) = 0;
    virtual void Reset() { Counter = 0; }

protected:
    /// Raises TrueRaise, but only once until Reset.
    bool RaiseOnce(AbilityController& controller);
    int Counter = 0;
};

/// Leads from one state of an ability to another.
class Transition : public Object {
public:
    Ref<BaseAbility> TrueState;  // null: the ability ends
    Ref<BaseAbility> FalseState;
    bool IsTrue() const { return isTrue_; }

    virtual void Init(AbilityController& controller) = 0;
    virtual void Exit(AbilityController& controller) = 0;

protected:
    bool isTrue_ = false;
    BattleCopies copies_;
};

class TransitionCondition : public Transition {
public:
    TypeCondition condition{};
    std::vector<Ref<AbilityDecision>> Triggers;

    void Init(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    bool Decision(AbilityController& controller);

private:
    std::vector<Ref<AbilityDecision>> TriggersCopies;
};

class TransitionTrigger : public Transition {
public:
    TypeCondition condition{};
    std::vector<Ref<AbilityTrigger>> Triggers;

    void Init(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    void WhenTriggerIsTrue(AbilityController& controller);

private:
    void TransitionToState(AbilityController& controller);
    std::vector<Ref<AbilityTrigger>> TriggersCopies;
    size_t CountTriggerIsTrue = 0;  // counts every raise, also several of the same trigger
};

}  // namespace talvenor
