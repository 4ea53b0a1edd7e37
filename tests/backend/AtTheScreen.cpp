#include "AtTheScreen.h"

#include <fmt/core.h>

#include <stdexcept>

#include "engine/time/MainThread.h"

namespace talvenor::backend {

/// Returns true while an answer is on its way to the game. After a lost connection none is.
static bool IsAnswerDue() {
    const ClientDataPlayer* me = ServerAPINetwork::GetPlayerMe();
    return MainThread::IsAwaiting() && (!me || me->IsConnected());
}

bool AtTheScreenTest::WaitFor(const std::function<bool()>& condition) {
    // The game's clock is slower while an answer is due, or else the request would time out before a busy
    // machine has answered it.
    const auto frame = [] { Loop::Frame(IsAnswerDue() ? 0.004 : 0.02); };
    if (!Until(condition, frame)) return false;
    Until([] { return !IsAnswerDue(); }, frame);
    return true;
}

void AtTheScreenTest::Answer(std::string_view button) {
    const auto isAsked = [&] { return Question().isShown(); };
    if (!isAsked() && !Wait(isAsked)) throw std::runtime_error("the game asks nothing");
    std::string others;
    for (const auto& each : {Question().Btn01, Question().Btn02, Question().Btn03}) {
        if (!each->IsActive()) continue;
        const Text& text = each->GetInChildren<Label>()->GetText();
        if (text == Translate(button)) return Tap(each);
        others += fmt::format(" \"{}\"", text);
    }
    throw std::runtime_error(
        fmt::format("\"{}\" has no button {}, but{}", Question().contentMessage->GetText(), button, others));
}

void AtTheScreenTest::Play(double seconds) {
    const double end = Clock::UnscaledTime() + seconds;
    Until([&] { return Clock::UnscaledTime() >= end; }, [] { Loop::Frame(0.009); });
}

void AtTheScreenTest::TapThrice(Vector2 place, double gap) {
    for (int taps = 0; taps < 3; ++taps) {
        Input::FeedTouch(0, Touch::Phase::Began, place);
        Play(0.06);
        Input::FeedTouch(0, Touch::Phase::Ended, place);
        Play(gap);
    }
}

}  // namespace talvenor::backend
