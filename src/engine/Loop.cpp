#include "engine/Loop.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/core/Guard.h"
#include "engine/io/Preferences.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneLoop.h"
#include "engine/scene/Scenes.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "engine/time/MainThread.h"
#include "engine/time/Routine.h"
#include "engine/time/Tween.h"

namespace talvenor {
namespace {
bool isInFrame = false;
bool isQuitting = false, isQuitWanted = false;
}  // namespace

void Loop::Frame(double seconds) {
    if (isInFrame) throw std::logic_error("a frame can't run inside a frame");
    struct InFrame {
        InFrame() { isInFrame = true; }
        ~InFrame() { isInFrame = false; }
    } inFrame;
    Clock::State& clock = Clock::state;
    ++clock.frame;
    clock.unscaledTime += seconds;
    clock.unscaledFrameTime = static_cast<float>(seconds);
    clock.time += seconds * clock.timeScale;
    clock.frameTime = static_cast<float>(seconds * clock.timeScale);

    OnInput()();
    MainThread::RunAll();
    Delay::RunAllDue();

    // Makes all fixed steps that are due, even after a very long frame.
    float frameTime = clock.frameTime, unscaledFrameTime = clock.unscaledFrameTime;
    clock.frameTime = clock.unscaledFrameTime = Clock::FixedStep();
    while (Clock::IsDue(static_cast<double>(clock.fixedSteps + 1) * 0.02, clock.time)) {
        ++clock.fixedSteps;
        SceneLoop::FixedStep();
        RunningRoutine::ResumeAll(Wait::For::FixedStep);
    }
    clock.frameTime = frameTime;
    clock.unscaledFrameTime = unscaledFrameTime;

    SceneLoop::Frame();
    RunningRoutine::ResumeAll(Wait::For::NextFrame);
    Tween::UpdateAll();
    SceneLoop::LateFrame();
    OnDraw()();
    RunningRoutine::ResumeAll(Wait::For::EndOfFrame);
    SceneLoop::EndFrame();
    Scenes::LoadWanted();
    DeletePending();
    if (!isQuitWanted) return;
    isInFrame = false;
    Quit();
}

void Loop::Run(double seconds) {
    for (auto frames = std::ceil(seconds * 60 - 1e-6); frames > 0; --frames) Frame(1.0 / 60);
}

void Loop::Step(const std::function<void()>& step) {
    ++Clock::state.steps;
    Guarded("a step", step);
    RunningRoutine::ResumeAll(Wait::For::Step);
}

void Loop::RunRealTimeFrame() {
    constexpr double kLongest = 0.25;
    double now = Clock::DeviceTime(), last = Clock::state.liveSince;
    Clock::state.liveSince = now;
    Frame(last > 0 ? std::min(now - last, kLongest) : 0);
}

void Loop::SkipRealTime() { Clock::state.liveSince = Clock::DeviceTime(); }

void Loop::Quit() {
    isQuitWanted = isInFrame;  // code in this frame still uses the scene
    if (isQuitWanted || isQuitting) return;
    isQuitting = true;
    SceneLoop::Quit();
    SceneLoop::Clear(true);
    Preferences::Save();
    DeletePending();
}
bool Loop::IsQuitting() { return isQuitting; }

void Loop::Reset() {
    isQuitWanted = false;
    isQuitting = true;
    SceneLoop::Clear(true);
    SceneLoop::EndFrame();
    Scenes::Reset();
    OnReset()();
    MainThread::Clear();
    Delay::CancelAll();
    Tween::StopAll();
    Clock::state = {};
    Random::Battle() = Random();
    isQuitting = false;
    DeletePending();
}

Event<void()>& Loop::OnReset() {
    static auto& event = *new Event<void()>;
    return event;
}
Event<void()>& Loop::OnInput() {
    static auto& event = *new Event<void()>;
    return event;
}
Event<void()>& Loop::OnDraw() {
    static auto& event = *new Event<void()>;
    return event;
}

}  // namespace talvenor
