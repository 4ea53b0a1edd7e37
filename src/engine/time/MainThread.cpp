#include "engine/time/MainThread.h"

#include <mutex>
#include <utility>
#include <vector>

#include "engine/core/Guard.h"

namespace talvenor {
namespace {

struct Queue {
    std::mutex mutex;
    std::vector<std::function<void()>> steps;

    std::vector<std::function<void()>> TakeAll() {
        std::lock_guard lock(mutex);
        return std::exchange(steps, {});
    }
};
Queue& queue = *new Queue;  // other threads may outlive every static object

}  // namespace

void MainThread::Run(std::function<void()> step) {
    std::lock_guard lock(queue.mutex);
    queue.steps.push_back(std::move(step));
}

void MainThread::RunAll() {
    for (auto& step : queue.TakeAll()) Guarded("MainThread", step);
}

void MainThread::Clear() { queue.TakeAll(); }

}  // namespace talvenor
