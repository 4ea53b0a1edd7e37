#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <utility>

#include "data/Me.h"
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
/// Both it and a lost connection leave the button ready for another try, after the step for `failed`; that
/// may take the server's reason, which is 0 where nobody has answered.
class Asking {
public:
    /// For those who last as long as the game.
    Asking() = default;
    explicit Asking(const Object* screen) : screen_(screen->GetLife()) {}

    /// A new connection never answers what another was asked.
    bool IsAwaited() { return lock_.IsLocked() && asked_.lock() == Me().Peer(); }

    /// A refusal that the screen deals with, without a word.
    int expectedError = 0;

    template <class Question, class Done = void (*)(), class Failed = void (*)()>
    void Send(
        Question question, Done done = [] {}, Failed failed = [] {}) {
        Ask(
            std::move(question), [](auto&) {}, std::move(done), std::move(failed));
    }

    /// `always` gets the answer first, also when the screen has gone: what the whole game has to know.
    template <class Question, class Always, class Done, class Failed = void (*)()>
    void Ask(
        Question question, Always always, Done done, Failed failed = [] {}) {
        using Answer = typename Question::Answer;
        if (IsAwaited()) return;
        lock_.Lock();
        asked_ = Me().Peer();
        const auto end = [this, screen = screen_, sent = ++sent_] {
            if (!IsAlive(screen)) return false;
            if (sent == sent_) lock_.Unlock();
            return true;
        };
        ServerAPINetwork::Instance().SendRequest(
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
                                  .failed =
                                      [end, failed = std::move(failed)](int reason) {
                                          if (!end()) return;
                                          if constexpr (std::invocable<const Failed&, int>)
                                              failed(reason);
                                          else
                                              failed();
                                      },
                                  .expectedError = expectedError});
    }

private:
    Identity screen_ = kForever;
    PreventSendMultiRequests lock_{12};  // seconds: longer than any answer, for when there will be none
    std::weak_ptr<NetPeer> asked_;
    int sent_ = 0;  // a late answer frees nothing that was sent after it
};

/// For whoever has no screen, such as battles and their teams: hears once whether the server agrees, and what
/// comes later doesn't count. `accepted` takes over what the answer brings.
template <class Question, class Accepted = void (*)(typename Question::Answer&, ClientDataPlayer&)>
void AskOnce(
    Question question, const std::function<void(bool isDone)>& outcome,
    Accepted accepted = [](typename Question::Answer&, ClientDataPlayer&) {}) {
    const auto isOpen = std::make_shared<bool>(true);
    ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success =
                                  [=](typename Question::Answer& answer, ClientDataPlayer& me) {
                                      if (!std::exchange(*isOpen, false)) return;
                                      accepted(answer, me);
                                      outcome(true);
                                  },
                              .failed =
                                  [=](int) {
                                      if (std::exchange(*isOpen, false)) outcome(false);
                                  }});
}

}  // namespace talvenor
