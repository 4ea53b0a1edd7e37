#pragma once

#include <coroutine>
#include <functional>
#include <type_traits>

#include "engine/scene/Component.h"

namespace talvenor {

class RunningRoutine;

/// A function that can wait, and then continues where it was:
///
///   Routine Spawner::Spawn(int count) {
///       for (int i = 0; i < count; ++i) {
///           co_await Seconds(0.5f);
///           ...
///       }
///   }
///
/// It does nothing until a component runs it (Component::Run), and ends with that component. It can wait for
/// another routine: co_await Spawn(3). If it is stopped, the other routine stops, too. With co_await
/// Run(Spawn(3)) the other one continues. Parameters are copied into the routine; references must outlive it.
///
/// A lambda or plain struct that owns memory must have a name before it stands in a co_await, because g++ 12
/// destroys such temporaries twice. Until() refuses them, but nothing checks the arguments of a routine.
class Routine {
public:
    using promise_type = RunningRoutine;

    Routine() = default;
    Routine(const Routine& other);
    Routine& operator=(Routine other);
    ~Routine();
    /// Returns true if it refers to a routine that has not ended.
    explicit operator bool() const { return static_cast<bool>(routine_); }
    bool operator==(const Routine&) const = default;

private:
    friend class RoutineHandle;
    friend class RunningRoutine;
    explicit Routine(RunningRoutine& routine);
    Ref<RunningRoutine> routine_;
};

/// Identifies a routine; never reused, even after its end.
class RoutineHandle {
public:
    RoutineHandle() = default;
    /// Refers to a routine, which may not have begun yet. So code can store the handle before the first step,
    /// which may need it.
    RoutineHandle(const Routine& routine) : routine_(routine.routine_) {}
    bool IsRunning() const;
    /// Ends the routine, and those that wait for it. (If it completes, they continue.) Does nothing if it
    /// isn't running. If the routine calls this itself, it ends at its next wait.
    void Stop();
    bool operator==(const RoutineHandle&) const = default;

private:
    friend class RunningRoutine;
    explicit RoutineHandle(Ref<RunningRoutine> routine) : routine_(routine) {}
    Ref<RunningRoutine> routine_;
};

/// Something that a routine can wait for. Even a wait of 0 seconds lasts until the next frame.
class Wait {
public:
    enum class For : uint8_t { NextFrame, Seconds, UnscaledSeconds, Condition, FixedStep, Step, EndOfFrame };
    explicit Wait(For what, float seconds = 0) : what(what), seconds(seconds) {}
    explicit Wait(std::function<bool()> condition) : what(For::Condition), condition(std::move(condition)) {}

    For what;
    float seconds = 0;
    std::function<bool()> condition;
};
inline Wait NextFrame() { return Wait(Wait::For::NextFrame); }
inline Wait NextFixedStep() { return Wait(Wait::For::FixedStep); }
/// Waits for the next step of a battle, or of other code that calls Loop::Step.
inline Wait NextStep() { return Wait(Wait::For::Step); }
/// Waits until everything in this frame has been drawn.
inline Wait EndOfFrame() { return Wait(Wait::For::EndOfFrame); }
inline Wait Seconds(float seconds) { return Wait(Wait::For::Seconds, seconds); }
inline Wait UnscaledSeconds(float seconds) { return Wait(Wait::For::UnscaledSeconds, seconds); }
/// Waits until the condition is true, which is checked once a frame.
template <class F>
Wait Until(F&& condition) {
    static_assert(std::is_lvalue_reference_v<F> || std::is_trivially_destructible_v<F> ||
                      std::is_same_v<F, std::function<bool()>>,
                  "this lambda owns memory: give it a name first, auto done = [...]; co_await Until(done);");
    return Wait(std::function<bool()>(std::forward<F>(condition)));
}

/// A routine between its creation and its end.
class RunningRoutine final : public Object {
public:
    struct Awaiter {
        bool isReady;
        bool await_ready() const noexcept { return isReady; }
        void await_suspend(std::coroutine_handle<>) const noexcept {}
        void await_resume() const noexcept {}
    };

    Routine get_return_object() { return Routine(*this); }
    std::suspend_always initial_suspend() const noexcept { return {}; }
    std::suspend_always final_suspend() const noexcept { return {}; }
    void return_void() const noexcept {}
    void unhandled_exception() noexcept;
    Awaiter await_transform(Wait wait);
    Awaiter await_transform(const Routine& inner);
    Awaiter await_transform(const RoutineHandle& other);

    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);

private:
    friend class Component;
    friend class Loop;
    friend class Routine;
    friend class RoutineHandle;

    static RoutineHandle Begin(const Routine& routine, Component& owner);
    /// Continues the routines whose wait ends in this phase.
    static void ResumeAll(Wait::For phase);

    bool IsDue() const;
    void GoOn();
    void Stop();
    void Finish(bool completed);

    Component* owner_ = nullptr;
    RunningRoutine* previous_ = nullptr;  // of the same owner
    RunningRoutine* next_ = nullptr;
    Ref<RunningRoutine> awaited_;  // the routine whose end this one waits for
    std::function<bool()> condition_;
    double due_ = 0;
    int64_t since_ = 0;  // the frame or step in which the wait began
    int handleCount_ = 0;
    Wait::For wait_{};
    bool hasBegun_ = false;
    bool isPart_ = false;  // stops with the routine that waits for it
    bool isInStep_ = false;
    bool mustStop_ = false;
    bool hasFailed_ = false;
};

namespace detail {
template <class F>
Routine KeepAndRun(F lambda) {
    co_await lambda();
}
}  // namespace detail

template <class F>
requires std::is_invocable_v<F&> RoutineHandle Component::Run(F lambda) {
    return Run(detail::KeepAndRun(std::move(lambda)));
}

}  // namespace talvenor
