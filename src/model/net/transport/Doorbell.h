#pragma once

#include <chrono>

namespace talvenor {

/// Wakes whoever serves several doors with one thread as soon as something comes in at any of them.
struct Doorbell {
    static void Ring();
    /// Until it rings, or so long; not at all when it has rung since this thread's last wait.
    static void Wait(std::chrono::milliseconds most);
};

}  // namespace talvenor
