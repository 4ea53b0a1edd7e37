#pragma once

#include <memory>

#include "engine/time/Routine.h"

namespace talvenor {

/// Lets a routine wait for something that calls back:
///
///   WaitForCallback<int> answer([&](auto done) { AskServer(done); });
///   co_await answer;
///   Use(answer.Result());
template <class T>
class WaitForCallback {
public:
    /// Starts the operation at once.
    template <class Operation>
    explicit WaitForCallback(Operation&& operation) {
        operation([state = state_](T result) {
            state->result = std::move(result);
            state->done = true;
        });
    }

    bool IsDone() const { return state_->done; }
    const T& Result() const { return state_->result; }
    operator Wait() const {
        return Wait(std::function<bool()>([state = state_] { return state->done; }));
    }

private:
    struct State {
        T result{};
        bool done = false;
    };
    std::shared_ptr<State> state_ =
        std::make_shared<State>();  // the answer may come when no routine waits any more
};

}  // namespace talvenor
