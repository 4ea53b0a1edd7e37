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

/// Sends the requests of a screen's buttons. Until the answer is there, further taps do nothing, so a double
/// tap doesn't pay twice:
///
///     RequestSender ask_{this};
///     ask_.Send(EnhanceGearStoneRequest{.gearInstanceId = id}, [this] { Setup(); });
///
/// The callback may take the answer. If the request fails, `failed` runs, and the button can be tapped again.
/// `failed` may take the server's error, which is 0 without an answer. Neither runs once the screen is gone.
/// If the server refuses, the player reads why.
class RequestSender {
public:
    /// For code that lives as long as the game.
    RequestSender() = default;
    explicit RequestSender(const Object* screen) : screen_(screen->GetLife()) {}

    /// Returns whether a request still waits for its answer. After a reconnect none does, because a new
    /// connection never answers old requests.
    bool IsAwaited() { return lock_.IsLocked() && asked_.lock() == Me().Peer(); }

    /// An error that the screen deals with, so no message is shown.
    int expectedError = 0;

    template <class Question, class Done = void (*)(), class Failed = void (*)()>
    void Send(
        Question question, Done done = [] {}, Failed failed = [] {}) {
        Ask(
            std::move(question), [](auto&) {}, std::move(done), std::move(failed));
    }

    /// Does the same as Send. `always` gets the answer first, even if the screen is gone, so it can update
    /// data that the whole game uses.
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
    PreventSendMultiRequests lock_{12};  // seconds until it unlocks by itself, in case no answer comes
    std::weak_ptr<NetPeer> asked_;
    int sent_ = 0;  // counts requests, so a late answer doesn't unlock a later one
};

/// Sends a request for code without a screen, such as battles and their teams. If the server agrees,
/// `accepted` gets the answer. Then `outcome` is told whether the server agreed. Both run at most once: an
/// answer after the time-out is ignored.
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
