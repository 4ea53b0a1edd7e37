#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "spare/FSMSystem.h"

namespace talvenor {

struct LoggedState : FSMState {
    LoggedState(AIState id, std::string& log) : FSMState(id), log(log) {}
    void DoBeforeEntering() override { log += "enter " + std::string(ToString(ID())) + ' '; }
    void DoBeforeLeaving() override { log += "leave " + std::string(ToString(ID())) + ' '; }
    void Reason(AIController&, const Ref<SceneObject>&) override {}
    void Act(AIController&, const Ref<SceneObject>&) override {}
    std::string& log;
};

TEST(FSMSystem, GoesOnlyWhereAStateLeads) {
    std::string log, errors;
    LogWatcher watcher([&](LogLevel, std::string_view line) { errors = line; });
    FSMSystem machine;
    machine.PerformTransition(AITransition::MOVING);  // without any state
    EXPECT_NE(errors, "");

    auto search = std::make_shared<LoggedState>(AIState::FindTarget, log);
    search->AddTransition(AITransition::TARGET_IN_RANGE, AIState::Attack);
    search->AddTransition(AITransition::DYING, AIState::Dead);
    machine.AddState(search);
    machine.AddState(std::make_shared<LoggedState>(AIState::Attack, log));
    machine.AddState(std::make_shared<LoggedState>(AIState::Attack, log));
    EXPECT_EQ(errors, "FSM ERROR: Impossible to add state Attack because state has already been added");

    machine.PerformTransition(AITransition::MOVING);
    EXPECT_EQ(errors, "FSM ERROR: State FindTarget does not have a target state  for transition MOVING");
    EXPECT_EQ(machine.CurrentState(), search);
    machine.PerformTransition(AITransition::TARGET_IN_RANGE);
    EXPECT_EQ(log, "leave FindTarget enter Attack ");
    EXPECT_EQ(machine.CurrentStateID(), AIState::Attack);
}

TEST(FSMSystem, StateThatWasNeverAddedIsNotEntered) {
    std::string log;
    FSMSystem machine;
    auto search = std::make_shared<LoggedState>(AIState::FindTarget, log);
    search->AddTransition(AITransition::DYING, AIState::Dead);
    machine.AddState(search);
    machine.PerformTransition(AITransition::DYING);
    EXPECT_EQ(machine.CurrentStateID(), AIState::Dead);
    EXPECT_EQ(machine.CurrentState(), search);
    EXPECT_EQ(log, "");
}

}  // namespace talvenor
