#pragma once

#include <chrono>

namespace talvenor {

/// Wakes a thread that serves several connections or servers as soon as something comes in at any of them.
struct WakeEvent {
    static void Notify();
    /// Waits for a notification, but no longer than `most`. Returns at once if there was one since this
    /// thread's last wait.
    static void Wait(std::chrono::milliseconds most);
};

}  // namespace talvenor
