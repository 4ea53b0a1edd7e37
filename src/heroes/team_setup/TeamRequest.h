#pragma once

#include <functional>
#include <memory>
#include <utility>

#include "net/api/ServerAPINetwork.h"

namespace talvenor {

/// What the game server is told of teams and their battles.
namespace TeamRequest {

/// Hears once whether it went through. What comes later, after a time-out, doesn't count.
using Outcome = std::function<void(bool isDone)>;

/// `accepted` takes over what the answer brings: (Answer&, ClientDataPlayer&).
template <class Question, class Accepted>
void Send(Question question, const Outcome& outcome, Accepted accepted) {
    using Answer = typename Question::Answer;
    const auto isOpen = std::make_shared<bool>(true);
    const auto refused = [=] {
        if (std::exchange(*isOpen, false)) outcome(false);
    };
    const bool isSent = ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success =
                                  [=](Answer& answer, ClientDataPlayer& me) {
                                      if (!std::exchange(*isOpen, false)) return;
                                      accepted(answer, me);
                                      outcome(true);
                                  },
                              .error = [=](Answer&, int) { refused(); },
                              .onTimeOut = refused});
    if (!isSent) refused();
}
template <class Question>
void Send(Question question, const Outcome& outcome) {
    Send(std::move(question), outcome, [](typename Question::Answer&, ClientDataPlayer&) {});
}

}  // namespace TeamRequest
}  // namespace talvenor
