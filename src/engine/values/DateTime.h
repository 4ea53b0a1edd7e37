#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace talvenor {

/// A span of time in ticks of 100 ns.
struct TimeSpan {
    int64_t ticks = 0;

    static constexpr int64_t kPerMillisecond = 10'000;
    static constexpr int64_t kPerSecond = 1000 * kPerMillisecond;
    static constexpr int64_t kPerDay = 86'400 * kPerSecond;

    static constexpr TimeSpan Seconds(int64_t n) { return {n * kPerSecond}; }
    static constexpr TimeSpan Days(int64_t n) { return {n * kPerDay}; }
    constexpr double TotalSeconds() const { return static_cast<double>(ticks) / kPerSecond; }
    /// Returns the whole days, truncated toward zero.
    constexpr int64_t WholeDays() const { return ticks / kPerDay; }
    auto operator<=>(const TimeSpan&) const = default;
};

/// A moment of the calendar: ticks of 100 ns since 0001-01-01, and whether these are UTC or local time.
/// Comparing and subtracting look at the ticks alone. The zero value stands for "unset".
struct DateTime {
    enum class Kind : uint8_t { Unspecified, Utc, Local };

    int64_t ticks = 0;
    Kind kind = Kind::Unspecified;

    static constexpr int64_t kUnixEpoch = 621'355'968'000'000'000;

    /// Returns a date. Throws if there is no such day or time.
    static DateTime Of(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                       Kind kind = Kind::Utc);
    static constexpr DateTime FromUnixSeconds(int64_t seconds) {
        return {kUnixEpoch + seconds * TimeSpan::kPerSecond, Kind::Utc};
    }

    int Year() const;
    int Month() const;
    int Day() const;
    constexpr int Hour() const { return static_cast<int>(ticks / TimeSpan::kPerSecond / 3600 % 24); }
    constexpr int Minute() const { return static_cast<int>(ticks / TimeSpan::kPerSecond / 60 % 60); }
    constexpr int Second() const { return static_cast<int>(ticks / TimeSpan::kPerSecond % 60); }
    /// Returns the day of the week. Sunday is 0.
    constexpr int DayOfWeek() const { return static_cast<int>((ticks / TimeSpan::kPerDay + 1) % 7); }
    /// Returns the same day at 00:00.
    constexpr DateTime Date() const { return {ticks - ticks % TimeSpan::kPerDay, kind}; }
    constexpr DateTime AddDays(int64_t days) const { return {ticks + days * TimeSpan::kPerDay, kind}; }
    constexpr DateTime AddSeconds(double seconds) const {
        return {ticks + static_cast<int64_t>(seconds * TimeSpan::kPerSecond), kind};
    }
    /// Returns the same day in another month. If that month is too short, returns its last day.
    DateTime AddMonths(int months) const;
    /// Converts to UTC. A local or unspecified time counts as the device's local time.
    DateTime ToUtc() const;

    /// Writes the date as in JSON: "2024-05-01T12:00:00.5Z", or without the Z if the kind is unspecified.
    std::string ToText() const;
    static std::optional<DateTime> FromText(std::string_view text);

    /// Writes the date by a pattern such as "MM/dd/yyyy h:mm tt": yyyy, MM, dd, HH (0 to 23), hh or h (1 to
    /// 12) with tt for AM or PM, mm, ss, and fff for as many digits of a second. A run of F is an optional
    /// fraction, its point as well. Everything else stands for itself.
    std::string Format(std::string_view pattern) const;
    /// Reads a date by such a pattern; nullopt if the text doesn't fit. It is UTC if the pattern ends in Z.
    static std::optional<DateTime> Parse(std::string_view text, std::string_view pattern);

    friend constexpr bool operator==(DateTime a, DateTime b) { return a.ticks == b.ticks; }
    friend constexpr auto operator<=>(DateTime a, DateTime b) { return a.ticks <=> b.ticks; }
    friend constexpr TimeSpan operator-(DateTime a, DateTime b) { return {a.ticks - b.ticks}; }
    friend constexpr DateTime operator+(DateTime a, TimeSpan b) { return {a.ticks + b.ticks, a.kind}; }
    friend constexpr DateTime operator-(DateTime a, TimeSpan b) { return {a.ticks - b.ticks, a.kind}; }
};

}  // namespace talvenor
