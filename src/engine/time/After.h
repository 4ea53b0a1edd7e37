#pragma once

#include <cstdint>
#include <functional>

#include "engine/core/Ref.h"

namespace talvenor {

/// Refers to a step that waits for its time. Cancelling it does nothing if it no longer waits.
class Delay {
public:
    Delay() = default;
    void Cancel();
    bool IsWaiting() const;
    static void CancelAllOf(Identity owner);

private:
    friend class Loop;
    friend Delay AddDelay(double, bool, Identity, std::function<void()>, bool);
    static void RunAllDue();
    static void CancelAll();
    uint64_t id_ = 0;
};

Delay AddDelay(double seconds, bool scaled, Identity owner, std::function<void()> f, bool repeats = false);

/// The owner of a step: a pointer or Ref to any object of the game, or its identity. If the owner is
/// destroyed, the step is dropped.
struct StepOwner {
    StepOwner(Identity identity) : identity(identity) {}
    template <class T>
    StepOwner(T* object) : identity(Ref<T>(object).GetIdentity()) {}
    template <class T>
    StepOwner(const Ref<T>& object) : identity(object.GetIdentity()) {}
    Identity identity;
};

/// Runs a step once, some seconds of scaled game time from now. Even with 0 seconds, it does not run inside
/// this call. Steps due at the same time run in the order they were made.
inline Delay After(float seconds, std::function<void()> f) {
    return AddDelay(seconds, true, kForever, std::move(f));
}
/// Does the same, but drops the step if its owner is destroyed first: After(2, this, [this] { ... }).
inline Delay After(float seconds, StepOwner owner, std::function<void()> f) {
    return AddDelay(seconds, true, owner.identity, std::move(f));
}
/// Does the same in unscaled time, for screens and the tutorial, which go on while the battle is paused.
inline Delay AfterUnscaled(float seconds, std::function<void()> f) {
    return AddDelay(seconds, false, kForever, std::move(f));
}
inline Delay AfterUnscaled(float seconds, StepOwner owner, std::function<void()> f) {
    return AddDelay(seconds, false, owner.identity, std::move(f));
}

/// Runs a step every `seconds` seconds, until it is cancelled or its owner is destroyed.
inline Delay Every(float seconds, StepOwner owner, std::function<void()> f) {
    return AddDelay(seconds, true, owner.identity, std::move(f), true);
}
inline Delay EveryUnscaled(float seconds, StepOwner owner, std::function<void()> f) {
    return AddDelay(seconds, false, owner.identity, std::move(f), true);
}

/// Cancels all waiting steps of an owner.
inline void CancelStepsOf(StepOwner owner) { Delay::CancelAllOf(owner.identity); }

}  // namespace talvenor
