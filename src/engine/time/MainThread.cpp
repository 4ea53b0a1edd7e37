#include "engine/time/MainThread.h"

#include <atomic>
#include <mutex>
#include <utility>
#include <vector>

#include "engine/core/Guard.h"

namespace talvenor {
namespace {

struct Queue {
    std::mutex mutex;
    std::vector<std::function<void()>> steps;
    std::atomic<bool> hasSteps = false;  // true if there are steps: most frames need no lock

    std::vector<std::function<void()>> TakeAll() {
        if (!hasSteps.load(std::memory_order_relaxed)) return {};
        std::lock_guard lock(mutex);
        hasSteps = false;
        return std::exchange(steps, {});
    }
};
Queue& queue = *new Queue;  // other threads may outlive every static object

}  // namespace

void MainThread::Run(std::function<void()> step) {
    std::lock_guard lock(queue.mutex);
    queue.steps.push_back(std::move(step));
    queue.hasSteps = true;
}

void MainThread::RunAll() {
    for (auto& step : queue.TakeAll()) Guarded("MainThread", step);
}

void MainThread::Clear() { queue.TakeAll(); }

}  // namespace talvenor
