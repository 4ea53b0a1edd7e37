#pragma once

#include <atomic>
#include <functional>

namespace talvenor {

/// Hands results from other threads, which load or wait for something, to the one thread of the game. The
/// steps run there at the beginning of the next frame, in the order they came.
class MainThread {
public:
    static void Run(std::function<void()> step);

    /// Exists while an answer from another thread or machine is awaited. A game that runs faster than real
    /// time, as for a screenshot of a later moment, then has to go at normal speed.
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
