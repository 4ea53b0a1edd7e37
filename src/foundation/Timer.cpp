#include "foundation/Timer.h"

#include <algorithm>
#include <optional>
#include <utility>

#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "foundation/CustomFixedUpdate.h"

namespace talvenor {

DESCRIBE(Timer, MEMBERS(useCustomFixedUpdate, timeUpdatePerSec));

namespace {
std::optional<CustomFixedUpdate> stepper;
Ref<Timer> instance;
double battleTime = 0;

void Forget() { stepper.reset(); }
}  // namespace

Ref<Timer> Timer::Instance() {
    if (!instance) instance = Scenes::Find<Timer>();
    return instance;
}

float Timer::FixedDeltaTime() { return stepper ? kStep : Clock::FrameTime(); }
float Timer::FixedTimeSecond() { return stepper ? stepper->DeltaTime() * 60 : 1; }
float Timer::Time() { return stepper ? static_cast<float>(Clock::RealTime()) : Clock::Time(); }
float Timer::GetDeltaTime() { return stepper ? stepper->DeltaTime() : Clock::FrameTime(); }

int Timer::StepsIn(float seconds) {
    constexpr float kLongest = 9999;  // beyond it a step is lost in the sum
    int steps = 0;
    for (float sum = 0; sum < std::min(seconds, kLongest); sum += kStep) ++steps;
    return steps;
}

float Timer::BattleTime() { return static_cast<float>(battleTime); }
void Timer::RestartBattleTime() { battleTime = 0; }

void Timer::SetTimeUpdate(float t) {
    if (!(t > 0)) return LogError("TimeUpdate cannot lower or equal zero");
    if (stepper) stepper->SetUpdateRate(t);
}

void Timer::Step(float length) {
    Loop::Step([&] {
        battleTime += FixedDeltaTime();
        UpdateAction(length);
        gameSteps_.Each([&, seconds = FixedDeltaTime()](const auto& step) {
            step(seconds);
            return !end_;
        });
        End();
    });
    End();  // routines have it last
}

void Timer::EndStep(std::function<void()> how) {
    if (const Ref<Timer> timer = Instance()) timer->end_ = std::move(how);
}

void Timer::End() {
    if (const auto end = std::exchange(end_, nullptr)) end();
}

void Timer::OnFirstFrame() {
    stepper.reset();
    if (!useCustomFixedUpdate) return;
    Loop::OnReset().Remove<&Forget>();
    Loop::OnReset().Add<&Forget>();
    Ref<Timer> self = this;  // another timer may drive the stepper after this one has gone
    stepper.emplace(
        [self](float step) {
            if (self) self->Step(step);
        },
        [self](float step) {
            if (self) self->LateUpdateAction(step);
        },
        static_cast<float>(timeUpdatePerSec));
}

void Timer::OnFrame() {
    if (stepper)
        stepper->Update();
    else
        Step(Clock::FrameTime());
}

void Timer::OnLateFrame() {
    if (!stepper) LateUpdateAction(Clock::FrameTime());
}

void Timer::OnDisabled() {
    UpdateAction.Clear();
    gameSteps_.Clear();
}

}  // namespace talvenor
