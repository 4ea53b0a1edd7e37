#include "engine/draw/DrawingThreads.h"

#include <algorithm>
#include <condition_variable>
#include <mutex>
#include <thread>

#include "engine/core/Guard.h"

namespace talvenor {
namespace {

// Threads that wait until there is something to draw. They are kept, because starting threads for each frame
// can take longer than drawing it.
class DrawingThreads {
public:
    DrawingThreads() {
        constexpr unsigned kMost = 8;
        const unsigned count = std::min(std::thread::hardware_concurrency(), kMost);
        // If the system refuses a thread, the others draw alone, which only takes longer.
        Guarded("starting the drawing threads", [&] {
            for (unsigned i = 1; i < count; ++i) std::thread(&DrawingThreads::Help, this).detach();
        });
    }

    void Share(const std::function<void()>& work) {
        std::unique_lock lock(mutex_);
        work_ = &work;
        hasWork_.notify_all();
        TakePart(lock);
        isDone_.wait(lock, [this] { return busy_ == 0; });
    }

private:
    void Help() {
        std::unique_lock lock(mutex_);
        while (true) {
            hasWork_.wait(lock, [this] { return work_; });
            TakePart(lock);
        }
    }

    void TakePart(std::unique_lock<std::mutex>& lock) {
        const std::function<void()>& work = *work_;
        ++busy_;
        lock.unlock();
        work();
        lock.lock();
        work_ = nullptr;  // nothing is left, so no other thread needs to begin
        if (--busy_ == 0) isDone_.notify_one();
    }

    std::mutex mutex_;
    std::condition_variable hasWork_, isDone_;
    const std::function<void()>* work_ = nullptr;
    int busy_ = 0;
};

}  // namespace

void ShareDrawing(const std::function<void()>& work) noexcept {
    static auto& threads = *new DrawingThreads;  // never destroyed: the threads wait until the program ends
    threads.Share(work);
}

}  // namespace talvenor
