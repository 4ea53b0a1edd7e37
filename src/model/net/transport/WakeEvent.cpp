#include "model/net/transport/WakeEvent.h"

#include <condition_variable>
#include <mutex>

namespace talvenor {

static std::mutex mutex;
static auto& wakeCondition =
    *new std::condition_variable;  // never destroyed: threads may notify while the program ends
static uint64_t notifications = 0;

void WakeEvent::Notify() {
    {
        std::lock_guard lock(mutex);
        ++notifications;
    }
    wakeCondition.notify_all();
}

void WakeEvent::Wait(std::chrono::milliseconds most) {
    thread_local uint64_t lastSeen = 0;
    std::unique_lock lock(mutex);
    wakeCondition.wait_for(lock, most, [] { return notifications != lastSeen; });
    lastSeen = notifications;
}

}  // namespace talvenor
