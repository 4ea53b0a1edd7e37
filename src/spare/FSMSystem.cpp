/*
 * Runs a state machine in which each state maps transitions to the ids of the states that follow.
 * PerformTransition asks the current state for an id, finds the state with that id in the
 * machine's list, then leaves the old state and enters the new one. Since transitions hold only
 * ids, they can be set up before their target states are added.
 */
#include "spare/FSMSystem.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace talvenor {

void FSMState::AddTransition(AITransition transition, AIState id) {
    if (transition == AITransition::NullTransition)
        return LogError("FSMState ERROR: NullTransition is not allowed for a real transition");
    if (id == AIState::NullStateID)
        return LogError("FSMState ERROR: NullStateID is not allowed for a real ID");
    // The first target is kept. To lead a transition elsewhere, delete it before adding it again.
    if (map_.Contains(transition))
        return LogError(
            "FSMState ERROR: State {} already has transition {}Impossible to assign to another state",
            ToString(stateID_), ToString(transition));
    map_[transition] = id;
}

void FSMState::DeleteTransition(AITransition transition) {
    if (transition == AITransition::NullTransition)
        return LogError("FSMState ERROR: NullTransition is not allowed");
    if (!map_.Remove(transition))
        LogError("FSMState ERROR: Transition {} passed to {} was not on the state's transition list",
                 ToString(transition), ToString(stateID_));
}

AIState FSMState::GetOutputState(AITransition transition) const { return map_.Get(transition); }

void FSMSystem::AddState(std::shared_ptr<FSMState> state) {
    if (!state) return LogError("FSM ERROR: Null reference is not allowed");
    if (std::ranges::find(states_, state->ID(), &FSMState::ID) != states_.end())
        return LogError("FSM ERROR: Impossible to add state {} because state has already been added",
                        ToString(state->ID()));
    // The first state becomes current without a call of DoBeforeEntering, which runs only in
    // PerformTransition.
    if (states_.empty()) {
        currentState_ = state;
        currentStateID_ = state->ID();
    }
    states_.push_back(std::move(state));
}

void FSMSystem::DeleteState(AIState id) {
    if (id == AIState::NullStateID) return LogError("FSM ERROR: NullStateID is not allowed for a real state");
    auto at = std::ranges::find(states_, id, &FSMState::ID);
    if (at == states_.end())
        return LogError("FSM ERROR: Impossible to delete state {}. It was not on the list of states",
                        ToString(id));
    // This removes the state from the list only. If it is the current one, currentState_ still
    // holds it and keeps it alive.
    states_.erase(at);
}

void FSMSystem::PerformTransition(AITransition transition) {
    if (transition == AITransition::NullTransition)
        return LogError("FSM ERROR: NullTransition is not allowed for a real transition");
    // Before any state is added there is no current one, so the id is null and the transition ends
    // in the error below.
    AIState id = currentState_ ? currentState_->GetOutputState(transition) : AIState::NullStateID;
    if (id == AIState::NullStateID)
        return LogError("FSM ERROR: State {} does not have a target state  for transition {}",
                        ToString(currentStateID_), ToString(transition));
    // The id changes first, so during DoBeforeLeaving CurrentStateID already gives the new state
    // while CurrentState still gives the old one.
    currentStateID_ = id;
    auto next = std::ranges::find(states_, id, &FSMState::ID);
    if (next == states_.end()) return;
    std::shared_ptr<FSMState> entered = *next;  // leaving may change the list
    currentState_->DoBeforeLeaving();
    currentState_ = std::move(entered);
    currentState_->DoBeforeEntering();
}

}  // namespace talvenor
