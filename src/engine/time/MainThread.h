#pragma once

#include <atomic>
#include <functional>

namespace talvenor {

/// The game runs on one thread. Another one, which loads or waits for something, hands back what it has with
/// this: the steps run at the beginning of the next frame, in the order they came.
class MainThread {
public:
    static void Run(std::function<void()> step);

    /// One lives for each answer that is on its way from another thread or machine. Meanwhile a game that is
    /// run faster than life, as for a picture of a later moment, has to go at normal speed.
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
