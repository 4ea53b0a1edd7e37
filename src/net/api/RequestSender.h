#pragma once

#include <concepts>
#include <functional>
#include <memory>
#include <utility>

#include "data/Me.h"
#include "engine/core/Object.h"
#include "engine/time/After.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

namespace detail {
/// Calls a function that may take the value, or nothing.
template <class F, class Value>
void CallWith(F& f, Value& value) {
    if constexpr (std::invocable<F&, Value&>)
        f(value);
    else
        f();
}
}  // namespace detail

/// Sends the requests of a screen's buttons. Until the answer is there, further taps do nothing, so a double
/// tap doesn't pay twice:
///
///     RequestSender ask_{this};
///     ask_.Send(EnhanceGearStoneRequest{.gearInstanceId = id}, [this] { Setup(); });
///
/// `done` may take the answer. `failed` may take the server's error, which is 0 if no answer came in time.
/// Then the button can be tapped again. If the answer comes late, `done` still runs, because the player's
/// data has changed. Neither runs once the screen is destroyed, but both still run for a closed dialog. If
/// the server refuses, the player reads why.
class RequestSender {
public:
    /// For code that lives as long as the game.
    RequestSender() = default;
    explicit RequestSender(const Object* screen) : screen_(screen->GetLife()) {}

    /// Returns whether the last request still waits for its answer.
    bool IsAwaited() const { return ServerAPINetwork::IsAwaiting(request_); }

    /// An error that the screen deals with, so no message is shown.
    int expectedError = 0;

    template <class Question, class Done = void (*)(), class Failed = void (*)()>
    void Send(
        Question question, Done done = [] {}, Failed failed = [] {}) {
        Ask(
            std::move(question), [](auto&) {}, std::move(done), std::move(failed));
    }

    /// Does the same as Send. `always` gets the answer first, even if the screen is destroyed, so it can
    /// update data that the whole game uses. `refused` does the same if the server refuses.
    template <class Question, class Always, class Done, class Failed = void (*)()>
    void Ask(
        Question question, Always always, Done done, Failed failed = [] {},
        std::function<void()> refused = [] {}) {
        if (IsAwaited()) return;
        const auto answered = [screen = screen_, always = std::move(always), done = std::move(done)](
                                  typename Question::Answer& answer, ClientDataPlayer&) mutable {
            always(answer);
            if (IsAlive(screen)) detail::CallWith(done, answer);
        };
        const auto ended = [screen = screen_, failed = std::move(failed), refused](int reason) mutable {
            if (reason != 0) refused();
            if (IsAlive(screen)) detail::CallWith(failed, reason);
        };
        request_ = ServerAPINetwork::Instance().SendRequest(
            std::move(question), {.success = answered, .failed = ended, .expectedError = expectedError});
    }

private:
    Identity screen_ = kForever;
    int request_ = 0;  // the number of the last one
};

/// What the player sees of a request.
struct AskOptions {
    bool showLoading = true;
    bool showError = true;         // why the server refuses
    bool takesLateAnswer = false;  // `done` runs even after `failed`, because it only shows something
};

/// Sends a request that no button waits for, mostly to fetch data:
///
///     AskOnce(this, GetHeroRateRequest{.heroId = id}, [this](GetHeroRateResponse& answer) { ... });
///
/// Either `done` or `failed` runs, and only once. So a late answer is ignored if `failed` has run, unless the
/// options say otherwise. Neither runs once the owner is gone: a component, or Visit(), which is gone once
/// the screen is hidden. The loading wheel doesn't wait any longer then, either. Code that lives as long as
/// the game passes kForever.
template <class Question, class Done, class Failed = std::nullptr_t>
void AskOnce(StepOwner owner, Question question, Done done, Failed failed = {}, AskOptions options = {}) {
    const auto end = [owner, isOpen = std::make_shared<bool>(true)](bool isLateAnswer = false) {
        return (std::exchange(*isOpen, false) || isLateAnswer) && IsAlive(owner.identity);
    };
    APIRequestOptions<typename Question::Answer> callbacks{
        .success =
            [end, done = std::move(done), takesLate = options.takesLateAnswer](auto& answer, auto&) mutable {
                if (end(takesLate)) detail::CallWith(done, answer);
            },
        .showLoading = options.showLoading,
        .showLoadingFor = owner.identity,
        .showError = options.showError};
    if constexpr (!std::same_as<Failed, std::nullptr_t>)
        callbacks.failed = [end, failed = std::move(failed)](int reason) mutable {
            if (end()) detail::CallWith(failed, reason);
        };
    ServerAPINetwork::Instance().SendRequest(std::move(question), std::move(callbacks));
}

/// Sends a request that the team set-up waits for, such as one to begin a battle. If the server accepts it,
/// `accepted` gets the answer. Then `outcome` is told whether it has. There is no outcome before the answer,
/// however late it comes, because the player pays for a battle that the server has begun. After a lost
/// connection there is none at all: the menu is loaded again.
template <class Question, class Accepted = void (*)(typename Question::Answer&, ClientDataPlayer&)>
void AskOnce(
    Question question, const std::function<void(bool hasAccepted)>& outcome,
    Accepted accepted = [](typename Question::Answer&, ClientDataPlayer&) {}) {
    const auto answered = [=](typename Question::Answer& answer, ClientDataPlayer& me) {
        accepted(answer, me);
        outcome(true);
    };
    ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success = answered, .error = [=](auto&, int) { outcome(false); }});
}

}  // namespace talvenor
