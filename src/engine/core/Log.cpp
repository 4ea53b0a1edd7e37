#include "engine/core/Log.h"

#include <spdlog/spdlog.h>

#include <atomic>
#include <chrono>

namespace talvenor {
namespace {
LogWatcher* watcher = nullptr;

/// Whoever can make a server write a line can do so without end, and the disk is there for what players own.
bool IsTooMuch() {
    using namespace std::chrono;
    constexpr int kMost = 1000;  // lines a minute
    static std::atomic<int64_t> minute;
    static std::atomic<int> lines;
    const int64_t now = duration_cast<minutes>(steady_clock::now().time_since_epoch()).count();
    if (minute.exchange(now) != now) lines = 0;
    const int line = ++lines;
    if (line == kMost) spdlog::warn("What else happens in this minute isn't written down");
    return line >= kMost;
}

}  // namespace

LogWatcher::LogWatcher(Callback callback) : callback_(std::move(callback)), previous_(watcher) {
    watcher = this;
}
LogWatcher::~LogWatcher() { watcher = previous_; }

void LogLine(LogLevel level, std::string_view line) {
    for (LogWatcher* w = watcher; w; w = w->previous_) w->callback_(level, line);
    constexpr size_t kLongest = 2000;
    line = line.substr(0, kLongest);
    if (IsTooMuch()) return;
    switch (level) {
        case LogLevel::Info:
            spdlog::info("{}", line);
            break;
        case LogLevel::Warning:
            spdlog::warn("{}", line);
            break;
        case LogLevel::Error:
            spdlog::error("{}", line);
            break;
    }
}

}  // namespace talvenor
