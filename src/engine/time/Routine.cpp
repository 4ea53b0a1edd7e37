#include "engine/time/Routine.h"

#include <new>
#include <vector>

#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {
namespace {

using Waiting = std::vector<Ref<RunningRoutine>>;

struct Lists {
    Waiting frame, fixedStep, step, endOfFrame, others;  // `others` wait for another routine to end
    Waiting spare;
    Identity stopped;  // the last routine that was stopped before its end

    Waiting& Of(Wait::For what) {
        switch (what) {
            case Wait::For::FixedStep:
                return fixedStep;
            case Wait::For::Step:
                return step;
            case Wait::For::EndOfFrame:
                return endOfFrame;
            default:
                return frame;
        }
    }
};
Lists& lists = *new Lists;  // outlives every static object

/// Memory of ended routines, by size, for reuse: battles start the same few routines over and over.
constexpr size_t kSizeStep = 128, kSizes = 16;
struct FreeMemory {
    FreeMemory* next;
};
FreeMemory* freeMemory[kSizes];
#if defined(__SANITIZE_ADDRESS__)
constexpr bool kReuse = false;  // or stale references into a routine would go unnoticed
#else
constexpr bool kReuse = true;
#endif

std::coroutine_handle<RunningRoutine> HandleOf(RunningRoutine& routine) {
    return std::coroutine_handle<RunningRoutine>::from_promise(routine);
}

}  // namespace

void* RunningRoutine::operator new(size_t size) {
    size_t place = (size + kSizeStep - 1) / kSizeStep;
    if (place >= kSizes) return ::operator new(size);
    if (FreeMemory* memory = freeMemory[place]) {
        freeMemory[place] = memory->next;
        return memory;
    }
    return ::operator new(place* kSizeStep);
}

void RunningRoutine::operator delete(void* memory, size_t size) {
    size_t place = (size + kSizeStep - 1) / kSizeStep;
    if (place >= kSizes || !kReuse) return ::operator delete(memory);
    freeMemory[place] = new (memory) FreeMemory{freeMemory[place]};
}

Routine::Routine(RunningRoutine& routine) : routine_(&routine) { ++routine.handleCount_; }
Routine::Routine(const Routine& other) : routine_(other.routine_) {
    if (routine_) ++routine_->handleCount_;
}
Routine& Routine::operator=(Routine other) {
    std::swap(routine_, other.routine_);
    return *this;
}
Routine::~Routine() {
    RunningRoutine* routine = routine_.Get();
    if (routine && --routine->handleCount_ == 0 && !routine->hasBegun_) HandleOf(*routine).destroy();
}

bool RoutineHandle::IsRunning() const { return routine_ && routine_->hasBegun_; }
void RoutineHandle::Stop() {
    if (IsRunning()) routine_->Stop();
}

void RunningRoutine::unhandled_exception() noexcept {
    hasFailed_ = true;
    ReportFailure(typeid(*owner_).name());
}

RoutineHandle RunningRoutine::Begin(const Routine& routine, Component& owner) {
    RunningRoutine* begun = routine.routine_.Get();
    if (!begun || begun->hasBegun_) return routine;
    if (!owner.IsAlive() || !owner.Owner().IsShown()) {
        LogWarning("{}: a routine can't run on {}, which is hidden", ReadableName(typeid(owner).name()),
                   owner.Owner().name);
        return {};
    }
    begun->hasBegun_ = true;
    begun->owner_ = &owner;
    if ((begun->next_ = owner.routines_)) begun->next_->previous_ = begun;
    owner.routines_ = begun;
    RoutineHandle handle = routine;
    begun->GoOn();
    return handle;
}

RunningRoutine::Awaiter RunningRoutine::await_transform(Wait wait) {
    wait_ = wait.what;
    condition_ = std::move(wait.condition);
    since_ = wait_ == Wait::For::FixedStep ? Clock::FixedSteps()
             : wait_ == Wait::For::Step    ? Clock::Steps()
                                           : Clock::Frame();
    if (wait_ == Wait::For::Seconds) due_ = Clock::Time() + wait.seconds;
    if (wait_ == Wait::For::UnscaledSeconds) due_ = Clock::UnscaledTime() + wait.seconds;
    return {false};
}

RunningRoutine::Awaiter RunningRoutine::await_transform(const Routine& inner) {
    if (!mustStop_ && inner) {
        inner.routine_->isPart_ = !inner.routine_->hasBegun_;
        Begin(inner, *owner_);
        if (lists.stopped == inner.routine_.GetIdentity()) mustStop_ = true;
    }
    return await_transform(RoutineHandle(inner));
}

RunningRoutine::Awaiter RunningRoutine::await_transform(const RoutineHandle& other) {
    awaited_ = other.routine_;
    return {!awaited_ && !mustStop_};
}

bool RunningRoutine::IsDue() const {
    switch (wait_) {
        case Wait::For::NextFrame:
            return Clock::Frame() > since_;
        case Wait::For::Seconds:
            return Clock::Frame() > since_ && Clock::IsDue(due_, Clock::Time());
        case Wait::For::UnscaledSeconds:
            return Clock::Frame() > since_ && Clock::IsDue(due_, Clock::UnscaledTime());
        case Wait::For::Condition:
            return Clock::Frame() > since_ && condition_();
        case Wait::For::FixedStep:
            return Clock::FixedSteps() > since_;
        case Wait::For::Step:
            return Clock::Steps() > since_;
        case Wait::For::EndOfFrame:
            return true;
    }
    return true;
}

/// Runs the routine until it waits again.
void RunningRoutine::GoOn() {
    isInStep_ = true;
    awaited_ = {};
    HandleOf(*this).resume();
    isInStep_ = false;
    if (mustStop_ || HandleOf(*this).done()) return Finish(!mustStop_ && !hasFailed_);
    (awaited_ ? lists.others : lists.Of(wait_)).push_back(this);
}

void RunningRoutine::Stop() {
    mustStop_ = true;
    if (!isInStep_) Finish(false);
}

/// Ends the routine. Routines that wait for it continue if it was completed, and stop if it was not.
void RunningRoutine::Finish(bool completed) {
    Ref<RunningRoutine> self = this, part = awaited_;
    if (!completed) lists.stopped = GetIdentity();
    (previous_ ? previous_->next_ : owner_->routines_) = next_;
    if (next_) next_->previous_ = previous_;
    HandleOf(*this).destroy();
    if (part && part->isPart_) part->Stop();
    for (size_t i = 0; i < lists.others.size();) {
        RunningRoutine* waiter = lists.others[i].Get();
        if (waiter && !(waiter->awaited_ == self)) {
            ++i;
            continue;
        }
        lists.others.erase(lists.others.begin() + i);
        if (!waiter) continue;
        completed ? waiter->GoOn() : waiter->Stop();
        i = 0;
    }
}

void RunningRoutine::ResumeAll(Wait::For phase) {
    Waiting& waiting = lists.Of(phase);
    if (waiting.empty()) return;
    // Each routine goes back to the end of the list when it waits again, so their order stays the same.
    Waiting now = std::move(lists.spare);
    now.swap(waiting);
    for (const Ref<RunningRoutine>& routine : now) {
        if (!routine) continue;
        bool isDue = true;  // a condition that fails ends its routine
        if (!Guarded(typeid(*routine->owner_).name(), [&] { isDue = routine->IsDue(); }))
            routine->Stop();
        else if (isDue)
            routine->GoOn();
        else
            waiting.push_back(routine);
    }
    now.clear();
    lists.spare = std::move(now);
}

RoutineHandle Component::Run(Routine routine) { return RunningRoutine::Begin(routine, *this); }

void Component::StopRoutines() {
    for (RunningRoutine* routine = routines_; routine;) {
        if (routine->mustStop_) {  // it is in a step and ends when that is over
            routine = routine->next_;
        } else {
            routine->Stop();
            routine = routines_;  // others may have ended with it
        }
    }
}

}  // namespace talvenor
