#pragma once

#include <limits>
#include <memory>
#include <vector>

#include "battle/skills/ActionController.h"
#include "battle/skills/BaseAbility.h"

namespace talvenor {

class AbilityTrigger;
class TransitionCondition;
class TransitionTrigger;

/// An ability that consists of data: a list of action controllers. It has completed when all of them have.
class Ability : public BaseAbility {
public:
    std::vector<std::shared_ptr<ActionController>> ActionsController;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override {
        DoActions(controller, deltaTime);
    }
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;
    bool IsFree() const override;  // its controllers have copies, too
    virtual void CounterActionCompleted();
    /// Returns true if the ability's steps have nothing left to do. Subclasses may do more in a step, so it
    /// is false for those that don't override it.
    virtual bool NeedsNoUpdates() const;

protected:
    size_t counterActionComplete = 0;
};

/// An ability with lasting actions beside the instant ones.
class AbilityOverTime : public Ability {
public:
    std::vector<std::shared_ptr<ActionOverTimeController>> ActionsOverTimeController;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    virtual void DoOTActions(AbilityController& controller, float deltaTime);
    bool IsCompleted() override { return isCompleted_ && CheckCompletedAllActionOverTime(); }
    bool NeedsNoUpdates() const override;
    bool CheckCompletedAllActionOverTime() const;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;
    bool IsFree() const override;
};

ENUM(TypeCondition, uint8_t, AND = 1, OR = 2)

}  // namespace talvenor
