#pragma once

#include <functional>

namespace talvenor {

/// The game runs on one thread. Another one, which loads or waits for something, hands back what it has with
/// this: the steps run at the beginning of the next frame, in the order they came.
class MainThread {
public:
    static void Run(std::function<void()> step);

private:
    friend class Loop;
    static void RunAll();
    static void Clear();
};

}  // namespace talvenor
