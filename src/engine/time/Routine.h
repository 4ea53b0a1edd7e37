#pragma once

#include <coroutine>
#include <functional>
#include <memory>

#include "engine/core/Object.h"

namespace talvenor {

namespace detail {
struct RoutineState;
}

/// A function that waits in between and goes on in a later frame:
///
///   Routine Spawner::Spawn() {
///       for (int i = 0; i < 3; ++i) {
///           co_await Seconds(0.5f);
///           ...
///       }
///   }
///
/// It does nothing until a component runs it (Component::Run), ends with that component, and may wait for
/// another routine. Parameters are copied into it; references must outlive it.
class Routine {
public:
    struct promise_type;

    Routine() = default;
    explicit operator bool() const { return state_ != nullptr; }

private:
    friend class Component;
    friend class RoutineHandle;
    friend struct RunningRoutines;
    explicit Routine(std::shared_ptr<detail::RoutineState> state) : state_(std::move(state)) {}
    std::shared_ptr<detail::RoutineState> state_;
};

/// Which running routine something refers to; never reused.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const;
    /// Harmless when it has ended, and from inside the routine itself, which then ends at its next wait.
    void Stop();
    bool operator==(const RoutineHandle&) const = default;

private:
    friend class Component;
    friend struct RunningRoutines;
    std::shared_ptr<detail::RoutineState> state_;
};

/// What a routine can wait for.
struct Wait {
    enum class For : uint8_t {
        NextFrame,
        FixedStep,
        EndOfFrame,
        Seconds,
        UnscaledSeconds,
        Condition,
        Routine
    };
    For what;
    float seconds = 0;
    std::function<bool()> condition{};
    std::shared_ptr<detail::RoutineState> routine{};
};
inline Wait NextFrame() { return {Wait::For::NextFrame}; }
inline Wait NextFixedStep() { return {Wait::For::FixedStep}; }
/// After everything of this frame has been drawn.
inline Wait EndOfFrame() { return {Wait::For::EndOfFrame}; }
inline Wait Seconds(float seconds) { return {Wait::For::Seconds, seconds}; }
inline Wait UnscaledSeconds(float seconds) { return {Wait::For::UnscaledSeconds, seconds}; }
/// Asked once a frame.
inline Wait Until(std::function<bool()> condition) { return {Wait::For::Condition, 0, std::move(condition)}; }

}  // namespace talvenor
