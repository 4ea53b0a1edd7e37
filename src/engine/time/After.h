#pragma once

#include <cstdint>
#include <functional>

#include "engine/core/Object.h"

namespace talvenor {

template <class T>
class Ref;

/// A step that waits for its time. Cancelling twice, or after it has run, is harmless.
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

/// Runs a step once, some seconds of scaled game time from now; at the next frame when there are none to
/// wait. Steps due at the same time run in the order they were made.
inline Delay After(float seconds, std::function<void()> f) {
    return AddDelay(seconds, true, kForever, std::move(f));
}
/// The same, dropped when the owner dies first.
template <class T>
Delay After(float seconds, const Ref<T>& owner, std::function<void()> f) {
    return AddDelay(seconds, true, owner.GetIdentity(), std::move(f));
}
/// For screens and the tutorial, which go on while the battle pauses.
inline Delay AfterUnscaled(float seconds, std::function<void()> f) {
    return AddDelay(seconds, false, kForever, std::move(f));
}
template <class T>
Delay AfterUnscaled(float seconds, const Ref<T>& owner, std::function<void()> f) {
    return AddDelay(seconds, false, owner.GetIdentity(), std::move(f));
}

/// Runs a step again and again, first after these seconds, until it is cancelled or its owner dies.
template <class T>
Delay Every(float seconds, const Ref<T>& owner, std::function<void()> f) {
    return AddDelay(seconds, true, owner.GetIdentity(), std::move(f), true);
}
template <class T>
Delay EveryUnscaled(float seconds, const Ref<T>& owner, std::function<void()> f) {
    return AddDelay(seconds, false, owner.GetIdentity(), std::move(f), true);
}

/// Cancels all steps that wait for an owner.
template <class T>
void CancelStepsOf(const Ref<T>& owner) {
    Delay::CancelAllOf(owner.GetIdentity());
}

}  // namespace talvenor
