#include "engine/time/After.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/time/Clock.h"

namespace talvenor {
namespace {

struct Step {
    std::function<void()> run;
    Identity owner;
    double interval = -1;  // seconds between the calls, if the step repeats
    uint32_t uses = 0;     // odd while the step waits; tells apart steps that use this place in turn
};

/// When a step is due, for the heap of one clock.
struct Due {
    double time;
    uint64_t made;
    uint32_t step, uses;

    bool operator<(const Due& other) const {  // reversed: a heap's top is the greatest
        return time != other.time ? time > other.time : made > other.made;
    }
};

struct Steps {
    std::vector<Step> steps;
    std::vector<uint32_t> free;
    std::vector<Due> scaled, unscaled;  // heaps
    uint64_t made = 0;
};
Steps& all = *new Steps;  // outlives every static object

bool IsWaitingAt(uint32_t step, uint32_t uses) {
    return step < all.steps.size() && all.steps[step].uses == uses && uses % 2 == 1;
}

std::function<void()> Take(uint32_t step) {
    ++all.steps[step].uses;
    all.free.push_back(step);
    return std::exchange(all.steps[step].run, nullptr);
}

/// Runs the steps that are due. Steps that are added meanwhile wait for the next frame.
void RunDue(std::vector<Due>& heap, double now, uint64_t newest) {
    while (!heap.empty() && heap.front().made <= newest && Clock::IsDue(heap.front().time, now)) {
        std::pop_heap(heap.begin(), heap.end());
        Due due = heap.back();
        heap.pop_back();
        if (!IsWaitingAt(due.step, due.uses)) continue;
        Step& step = all.steps[due.step];
        bool repeats = step.interval >= 0, wanted = IsAlive(step.owner);
        std::function<void()> run = repeats && wanted ? std::move(step.run) : Take(due.step);
        if (wanted) Guarded("a delayed step", run);
        if (!repeats || !IsWaitingAt(due.step, due.uses)) continue;  // it may have cancelled itself
        all.steps[due.step].run = std::move(run);
        double interval = all.steps[due.step].interval;
        heap.push_back({due.time + interval, interval > 0 ? due.made : ++all.made, due.step, due.uses});
        std::push_heap(heap.begin(), heap.end());
    }
}

}  // namespace

Delay AddDelay(double seconds, bool scaled, Identity owner, std::function<void()> f, bool repeats) {
    if (!(seconds > 0)) seconds = 0;
    uint32_t step;
    if (all.free.empty()) {
        step = static_cast<uint32_t>(all.steps.size());
        all.steps.emplace_back();
    } else {
        step = all.free.back();
        all.free.pop_back();
    }
    all.steps[step].run = std::move(f);
    all.steps[step].owner = owner;
    all.steps[step].interval = repeats ? seconds : -1;
    uint32_t uses = ++all.steps[step].uses;
    double now = scaled ? Clock::Time() : Clock::UnscaledTime();
    auto& heap = scaled ? all.scaled : all.unscaled;
    heap.push_back({now + seconds, ++all.made, step, uses});
    std::push_heap(heap.begin(), heap.end());
    Delay delay;
    delay.id_ = uint64_t{uses} << 32 | step;
    return delay;
}

bool Delay::IsWaiting() const {
    uint32_t step = static_cast<uint32_t>(id_);
    return IsWaitingAt(step, static_cast<uint32_t>(id_ >> 32)) && IsAlive(all.steps[step].owner);
}

void Delay::Cancel() {
    if (IsWaitingAt(static_cast<uint32_t>(id_), static_cast<uint32_t>(id_ >> 32)))
        Take(static_cast<uint32_t>(id_));
}

void Delay::RunAllDue() {
    uint64_t newest = all.made;
    RunDue(all.scaled, Clock::Time(), newest);
    RunDue(all.unscaled, Clock::UnscaledTime(), newest);
}

void Delay::CancelAllOf(Identity owner) {
    for (uint32_t step = 0; step < all.steps.size(); ++step)
        if (all.steps[step].uses % 2 == 1 && all.steps[step].owner == owner) Take(step);
}

void Delay::CancelAll() {
    for (uint32_t step = 0; step < all.steps.size(); ++step)
        if (all.steps[step].uses % 2 == 1) Take(step);
    all.scaled.clear();
    all.unscaled.clear();
}

}  // namespace talvenor
