#include "engine/core/Log.h"

#include <spdlog/spdlog.h>

namespace talvenor {
namespace {
LogWatcher* watcher = nullptr;
}

LogWatcher::LogWatcher(Callback callback) : callback_(std::move(callback)), previous_(watcher) {
    watcher = this;
}
LogWatcher::~LogWatcher() { watcher = previous_; }

void LogLine(LogLevel level, std::string_view line) {
    for (LogWatcher* w = watcher; w; w = w->previous_) w->callback_(level, line);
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
