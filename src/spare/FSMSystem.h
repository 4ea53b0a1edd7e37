#pragma once

#include <memory>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/describe/Enum.h"
#include "engine/values/Map.h"

namespace talvenor {

class AIController;
class SceneObject;

ENUM(AIState, int, NullStateID = 0, FindTarget, FindMovePoint, Move, Attack, Dead)
ENUM(AITransition, int, NullTransition = 0, NOT_TARGET, FIND_MOVE_POINT, MOVING, TARGET_IN_RANGE, DYING)

/// One way for a unit to behave, and the states that may follow it.
class FSMState {
public:
    explicit FSMState(AIState id) : stateID_(id) {}
    virtual ~FSMState() = default;

    virtual void DoBeforeEntering() {}
    virtual void DoBeforeLeaving() {}
    /// Decides whether it is time for another state.
    virtual void Reason(AIController& self, const Ref<SceneObject>& target) = 0;
    virtual void Act(AIController& self, const Ref<SceneObject>& target) = 0;

    AIState ID() const { return stateID_; }
    // Changes that make no sense are logged and ignored.
    void AddTransition(AITransition transition, AIState id);
    void DeleteTransition(AITransition transition);
    AIState GetOutputState(AITransition transition) const;

private:
    AIState stateID_;
    Map<AITransition, AIState> map_;
};

/// A state machine. It begins in the state that is added first.
class FSMSystem {
public:
    void AddState(std::shared_ptr<FSMState> state);
    void DeleteState(AIState id);
    void PerformTransition(AITransition transition);

    AIState CurrentStateID() const { return currentStateID_; }
    /// Returns the current state. This is still the old one after a transition to a state that the machine
    /// doesn't have.
    const std::shared_ptr<FSMState>& CurrentState() const { return currentState_; }

private:
    std::vector<std::shared_ptr<FSMState>> states_;
    AIState currentStateID_ = AIState::NullStateID;
    std::shared_ptr<FSMState> currentState_;
};

}  // namespace talvenor
