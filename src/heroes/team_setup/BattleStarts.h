#pragma once

#include <functional>
#include <utility>

#include "app/ServerErrorHandler.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

enum class GameMode : int;

/// How the game server is asked for a battle, in the way of each mode. A mode registers its own:
///
///     static const BattleStart kStart{GameMode::TOWER, [](BattleStart::Outcome started) { ... }};
struct BattleStart {
    /// Hears once whether the battle may begin. What comes later, after a time-out, doesn't count.
    using Outcome = std::function<void(bool isAllowed)>;
    using Ask = void (*)(Outcome started);

    BattleStart(GameMode mode, Ask ask);
    /// False for modes that know no battle.
    static bool Begin(GameMode mode, Outcome started);

    /// Sends the request and tells the outcome. `allowed` takes over what the answer brings: (Answer&,
    /// ClientDataPlayer&).
    template <class Question, class Allowed>
    static void Send(Question question, const Outcome& started, Allowed allowed) {
        using Answer = typename Question::Answer;
        const bool isSent = ServerAPINetwork::Instance().SendRequest(
            std::move(question), {.success =
                                      [=](Answer& answer, ClientDataPlayer& me) {
                                          allowed(answer, me);
                                          started(true);
                                      },
                                  .error =
                                      [=](Answer&, int error) {
                                          ServerErrorHandler::HandleError(error);
                                          started(false);
                                      },
                                  .onTimeOut = [=] { started(false); }});
        if (!isSent) started(false);
    }
    template <class Question>
    static void Send(Question question, const Outcome& started) {
        Send(std::move(question), started, [](typename Question::Answer&, ClientDataPlayer&) {});
    }
};

}  // namespace talvenor
