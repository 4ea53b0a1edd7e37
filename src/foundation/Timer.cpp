#include "foundation/Timer.h"

#include <algorithm>
#include <array>
#include <optional>
#include <utility>

#include "engine/Loop.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"
#include "foundation/CustomFixedUpdate.h"

namespace talvenor {

DESCRIBE(Timer, MEMBERS(useCustomFixedUpdate, timeUpdatePerSec));

namespace {
std::optional<CustomFixedUpdate> stepper;

constexpr int kSummed = 600;
constexpr auto kSums = [] {  // kSums[i] is the length of i steps, including rounding errors
    std::array<float, kSummed + 1> sums{};
    for (int i = 0; i < kSummed; ++i) sums[i + 1] = sums[i] + Timer::kStep;
    return sums;
}();

void Forget() { stepper.reset(); }
}  // namespace

void Timer::FindInstance() { instance_ = Scenes::Find<Timer>(); }

float Timer::FixedDeltaTime() { return stepper ? kStep : Clock::FrameTime(); }
float Timer::FixedTimeSecond() { return stepper ? stepper->DeltaTime() * 60 : 1; }
double Timer::Time() { return stepper ? Clock::RealTime() : Clock::Time(); }
float Timer::GetDeltaTime() { return stepper ? stepper->DeltaTime() : Clock::FrameTime(); }

int Timer::StepsIn(float seconds) {
    constexpr float kLongest = 9999;  // limit, because adding one step to a huge sum would change nothing
    seconds = std::clamp(seconds, 0.0f, kLongest);
    int steps = std::min(static_cast<int>(seconds * 60), kSummed);  // a first guess, without rounding errors
    while (steps > 0 && kSums[steps - 1] >= seconds) --steps;
    for (float sum = kSums[steps]; sum < seconds; sum += kStep) ++steps;
    return steps;
}

void Timer::SetTimeUpdate(float t) {
    if (!(t > 0)) return LogError("TimeUpdate cannot lower or equal zero");
    if (stepper) stepper->SetUpdateRate(t);
}

void Timer::Add(const Follower& follower) {
    detail::CountHandler(follower.who, 1);
    (running_ ? joining_ : followers_).push_back(follower);
}

/// Finds a follower. If the same method was added several times, returns the last one.
Timer::Follower* Timer::Find(Identity who, StepCallback callback) {
    for (std::vector<Follower>* const list : {&joining_, &followers_}) {
        const auto at = std::find_if(list->rbegin(), list->rend(),
                                     [&](const Follower& follower) { return follower.Is(who, callback); });
        if (at != list->rend()) return &*at;
    }
    return nullptr;
}

void Timer::TakeOff(Follower& follower) {
    detail::CountHandler(follower.who, -1);
    follower.hasLeft = hasGaps_ = true;
}
void Timer::TakeOff(Identity who, StepCallback callback) {
    if (Follower* const follower = Find(who, callback)) TakeOff(*follower);
    if (!running_) CloseGaps();
}
void Timer::CloseGaps() {
    if (std::exchange(hasGaps_, false))
        std::erase_if(followers_, [](const Follower& follower) { return follower.hasLeft; });
}

void Timer::SetRest(Identity who, StepCallback callback, int steps) {
    Follower* const follower = Find(who, callback);
    if (!follower) return;
    const bool isItsTurnToCome = running_ && follower > running_ && follower <= &followers_.back();
    follower->restsUntil = steps_ + steps - (isItsTurnToCome ? 1 : 0);
}

void Timer::StepAll() {
    const float seconds = FixedDeltaTime();
    const int64_t now = ++steps_;
    Follower *next = followers_.data(), *const end = next + followers_.size();
    while (next != end) {
        try {
            while (next != end) {
                Follower& follower = *next++;
                if (follower.restsUntil >= now) continue;
                running_ = &follower;
                if (talvenor::IsAlive(follower.who)) {
                    follower.callback(follower.object, seconds);
                    if (end_) next = end;
                } else if (!follower.hasLeft) {
                    TakeOff(follower);
                }
            }
        } catch (...) {
            ReportFailure(running_->where);
        }
    }
    running_ = nullptr;
    followers_.insert(followers_.end(), joining_.begin(), joining_.end());
    joining_.clear();
    CloseGaps();
}

void Timer::Step(float length) {
    Loop::Step([&] {
        battleTime_ += FixedDeltaTime();
        UpdateAction(length);
        StepAll();
        End();
    });
    End();  // routines run after everything else in a step, and may end it early, too
}

void Timer::EndStep(std::function<void()> how) {
    if (const Ref<Timer> timer = Instance()) timer->end_ = std::move(how);
}

void Timer::End() {
    if (const auto end = std::exchange(end_, nullptr)) end();
}

void Timer::OnFirstFrame() {
    followers_.reserve(256);  // enough for any battle, so that adding followers allocates no memory
    stepper.reset();
    if (!useCustomFixedUpdate) return;
    Loop::OnReset().Remove<&Forget>();
    Loop::OnReset().Add<&Forget>();
    Ref<Timer> self = this;  // the stepper may outlive this timer and then serve another one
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
    for (std::vector<Follower>* const list : {&followers_, &joining_})
        for (Follower& follower : *list)
            if (!follower.hasLeft) TakeOff(follower);
    if (!running_) CloseGaps();
}

Timer::~Timer() { Timer::OnDisabled(); }

}  // namespace talvenor
