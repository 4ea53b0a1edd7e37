#include "model/net/Debugger.h"

#include <mutex>

#include "engine/core/Log.h"

namespace talvenor {

void Debugger::WriteLogic(DebuggerLevel level, std::string_view text, std::span<const FormatArgument> args) {
    static std::recursive_mutex mutex;  // recursive, because a logger may write lines of its own
    std::lock_guard lock(mutex);
    if (Logger) return Logger->WriteNet(level, text, args);
    std::string line = args.empty() ? std::string(text) : FormatAll(text, args);
    LogLine(level == DebuggerLevel::Warning ? LogLevel::Warning
            : level == DebuggerLevel::Error ? LogLevel::Error
                                            : LogLevel::Info,
            line);
}

void Debugger::WriteEntry(const std::string& key, const std::string& value) {
    WriteLogic(DebuggerLevel::Trace, "  ** " + key + " => " + value, {});
}

}  // namespace talvenor
