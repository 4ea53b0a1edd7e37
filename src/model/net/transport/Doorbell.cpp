#include "model/net/transport/Doorbell.h"

#include <condition_variable>
#include <mutex>

namespace talvenor {

static std::mutex mutex;
static auto& rung = *new std::condition_variable;  // never destroyed: threads may ring while the program ends
static uint64_t rings = 0;

void Doorbell::Ring() {
    {
        std::lock_guard lock(mutex);
        ++rings;
    }
    rung.notify_all();
}

void Doorbell::Wait(std::chrono::milliseconds most) {
    thread_local uint64_t heard = 0;
    std::unique_lock lock(mutex);
    rung.wait_for(lock, most, [] { return rings != heard; });
    heard = rings;
}

}  // namespace talvenor
