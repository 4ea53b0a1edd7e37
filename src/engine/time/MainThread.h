#pragma once

#include <atomic>
#include <functional>

namespace talvenor {

/// Passes results from other threads to the main thread, on which the game runs. The steps run at the
/// beginning of a frame, in the order in which they were added.
class MainThread {
public:
    static void Run(std::function<void()> step);

    /// Exists while the game waits for an answer from another thread or machine. Meanwhile, the game has to
    /// run at normal speed, even if it runs faster otherwise, for example to take a screenshot of a later
    /// moment.
    class Awaited {
    public:
        Awaited() { ++count; }
        ~Awaited() { --count; }
        Awaited(const Awaited&) = delete;

    private:
        friend class MainThread;
        static inline std::atomic<int> count = 0;
    };
    static bool IsAwaiting() { return Awaited::count > 0; }

private:
    friend class Loop;
    static void RunAll();
    static void Clear();
};

}  // namespace talvenor
