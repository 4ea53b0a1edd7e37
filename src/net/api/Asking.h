#pragma once

#include <concepts>
#include <functional>
#include <utility>

#include "engine/core/Object.h"
#include "foundation/PreventSendMultiRequests.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

/// What the buttons of a screen ask the game server. Until the answer is there further taps do nothing, so
/// whoever taps twice pays once:
///
///     Asking ask_{this};
///     ask_.Send(EnhanceGearStoneRequest{.gearInstanceId = id}, [this] { Setup(); });
///
/// The last step may take the answer, and runs only while the screen exists. A refusal tells the player why.
/// Both it and a lost connection leave the button ready for another try, after the step for `failed`.
class Asking {
public:
    /// For those who last as long as the game.
    Asking() = default;
    explicit Asking(const Object* screen) : screen_(screen->GetLife()) {}

    bool IsAwaited() { return lock_.IsLocked(); }

    template <class Question, class Done = void (*)()>
    void Send(
        Question question, Done done = [] {}, std::function<void()> failed = {}) {
        Ask(
            std::move(question), [](auto&) {}, std::move(done), std::move(failed));
    }

    /// `always` gets the answer first, also when the screen has gone: what the whole game has to know.
    template <class Question, class Always, class Done>
    void Ask(Question question, Always always, Done done, std::function<void()> failed = {}) {
        using Answer = typename Question::Answer;
        if (lock_.IsLocked()) return;
        lock_.Lock();
        const auto end = [this, screen = screen_, sent = ++sent_] {
            if (!IsAlive(screen)) return false;
            if (sent == sent_) lock_.Unlock();
            return true;
        };
        const auto fail = [end, failed = std::move(failed)] {
            if (end() && failed) failed();
        };
        const bool isSent = ServerAPINetwork::Instance().SendRequest(
            std::move(question), {.success =
                                      [end, always = std::move(always), done = std::move(done)](
                                          Answer& answer, ClientDataPlayer&) mutable {
                                          always(answer);
                                          if (!end()) return;
                                          if constexpr (std::invocable<Done, Answer&>)
                                              done(answer);
                                          else
                                              done();
                                      },
                                  .error = [fail](Answer&, int) { fail(); },
                                  .onTimeOut = fail});
        if (!isSent) fail();
    }

private:
    Identity screen_ = kForever;
    PreventSendMultiRequests lock_{12};  // seconds: longer than any answer, for when there will be none
    int sent_ = 0;                       // a late answer frees nothing that was sent after it
};

}  // namespace talvenor
