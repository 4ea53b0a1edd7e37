#pragma once

#include <fmt/core.h>

#include <functional>
#include <string>
#include <string_view>

namespace talvenor {

enum class LogLevel { Info, Warning, Error };

/// Writes one line to the engine's log. It must not contain secrets.
void LogLine(LogLevel level, std::string_view line);

template <class... Args>
void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
    LogLine(LogLevel::Info, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
    LogLine(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args>
void LogError(fmt::format_string<Args...> text, Args&&... args) {
    LogLine(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}

/// Gets every line of the log while this object exists, for example to check in a test what was logged.
class LogWatcher {
public:
    using Callback = std::function<void(LogLevel, std::string_view)>;
    explicit LogWatcher(Callback callback);
    ~LogWatcher();
    LogWatcher(const LogWatcher&) = delete;
    LogWatcher& operator=(const LogWatcher&) = delete;

private:
    Callback callback_;
    LogWatcher* previous_;
    friend void LogLine(LogLevel, std::string_view);
};

/// Returns the name of a type as it is written in the code, such as "Pool::Lent".
std::string ReadableName(const char* typeName);

}  // namespace talvenor
