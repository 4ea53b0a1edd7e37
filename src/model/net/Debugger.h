#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/text/Format.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"

namespace talvenor {

enum class DebuggerLevel : int { Warning, Error, Trace, Info };

/// Receives what Debugger writes, instead of the engine's log.
class ILogger {
public:
    virtual ~ILogger() = default;
    virtual void WriteNet(DebuggerLevel level, std::string_view text,
                          std::span<const FormatArgument> args) = 0;
};

/// Writes to the log. Lines from several threads never mix. Never write tokens or keys to it.
class Debugger {
public:
    /// Null, unless a program that shares this code sets its own.
    static inline ILogger* Logger = nullptr;

    /// Writes a line to the log: Debugger::Write("request {0} after {1} s", id, seconds)
    template <class... Args>
    static void Write(std::string_view text, const Args&... args) {
        Write(DebuggerLevel::Trace, text, args...);
    }
    template <class... Args>
    static void Write(DebuggerLevel level, std::string_view text, const Args&... args) {
        if constexpr (sizeof...(Args) == 0) {
            WriteLogic(level, text, {});
        } else {
            const FormatArgument all[] = {args...};
            WriteLogic(level, text, all);
        }
    }
    template <class... Args>
    static void WriteForce(const Args&... args) {
        Write(args...);
    }
    template <class... Args>
    static void WriteError(std::string_view text, const Args&... args) {
        Write(DebuggerLevel::Error, "[Error] " + std::string(text), args...);
    }
    template <class... Args>
    static void WriteWarning(std::string_view text, const Args&... args) {
        Write(DebuggerLevel::Warning, "[Warning] " + std::string(text), args...);
    }

    /// Returns the name of a code: Debugger::FindConstName<NetAPIErrorCode>(2002).
    template <class Codes>
    static std::string FindConstName(int code) {
        std::string_view name = Codes::Names().NameOf(code);
        return name.empty() ? "Unknown prop: " + std::to_string(code) : std::string(name);
    }

    /// Writes a line for each element. `keyMapper` returns the key to show with it; without one no key is
    /// shown.
    template <class T, class F = std::nullptr_t>
    static void Write(const List<T>& collection, std::string_view name, const F& keyMapper = {}) {
        if (collection.IsNull()) return;
        Write("Collection " + std::string(name) + ":");
        for (const auto& element : collection) WriteEntry(KeyOf(element, keyMapper), TextOf(element));
    }
    /// Does the same for a map. Without a `keyMapper`, its keys are shown as they are.
    template <class K, class V, class F = std::nullptr_t>
    static void Write(const Map<K, V>& dictionary, std::string_view name, const F& keyMapper = {}) {
        if (dictionary.IsNull()) return;
        Write("Dictionary " + std::string(name) + ":");
        for (const auto& [key, value] : dictionary) {
            if constexpr (std::is_null_pointer_v<F>)
                WriteEntry(TextOf(key), TextOf(value));
            else
                WriteEntry(KeyOf(key, keyMapper), TextOf(value));
        }
    }

private:
    static void WriteLogic(DebuggerLevel level, std::string_view text, std::span<const FormatArgument> args);
    static void WriteEntry(const std::string& key, const std::string& value);

    template <class T, class F>
    static std::string KeyOf(const T& element, const F& keyMapper) {
        if constexpr (std::is_null_pointer_v<F>)
            return {};
        else
            return keyMapper(element);
    }
    /// Returns a value as text. Records are written by their own ToString(const T&).
    template <class T>
    static std::string TextOf(const T& value) {
        if constexpr (std::is_constructible_v<std::string_view, const T&> || std::is_arithmetic_v<T>)
            return FormatArgument(value).Write({});
        else if constexpr (requires { value.get(); })
            return value ? TextOf(*value) : "";
        else
            return std::string(ToString(value));
    }
};

}  // namespace talvenor
