#include "engine/core/Log.h"

#include <spdlog/spdlog.h>

#include <atomic>
#include <chrono>
#include <mutex>
#include <utility>

namespace talvenor {
namespace {
LogWatcher* watcher = nullptr;
std::mutex watcherMutex;  // locked while watchers get a line, so they must not log anything themselves

/// Returns true if too much has been logged in this minute. Without this limit, an attacker could make a
/// server fill the disk that holds the players' data.
bool ExceedsLogLimit(std::string_view line) {
    using namespace std::chrono;
    constexpr size_t kMax = 100'000;  // bytes a minute
    static std::atomic<int64_t> minute;
    static std::atomic<size_t> written;
    const int64_t now = duration_cast<minutes>(steady_clock::now().time_since_epoch()).count();
    if (minute.exchange(now) != now) written = 0;
    const size_t before = written.fetch_add(line.size());
    if (before < kMax && before + line.size() >= kMax)
        spdlog::warn("Too many log lines: the rest of this minute is left out");
    return before + line.size() >= kMax;
}

}  // namespace

LogWatcher::LogWatcher(Callback callback) : callback_(std::move(callback)) {
    std::lock_guard lock(watcherMutex);
    previous_ = std::exchange(watcher, this);
}
LogWatcher::~LogWatcher() {
    std::lock_guard lock(watcherMutex);
    watcher = previous_;
}

void LogLine(LogLevel level, std::string_view line) {
    {
        std::lock_guard lock(watcherMutex);
        for (LogWatcher* w = watcher; w; w = w->previous_) w->callback_(level, line);
    }
    constexpr size_t kLongest = 2000;
    line = line.substr(0, kLongest);
    if (ExceedsLogLimit(line)) return;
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
