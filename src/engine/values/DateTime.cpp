#include "engine/values/DateTime.h"

#include <algorithm>
#include <charconv>
#include <chrono>
#include <cstdio>
#include <ctime>
#include <stdexcept>

namespace talvenor {
namespace {

using std::chrono::sys_days;
using std::chrono::year_month_day;

constexpr int64_t kDaysBeforeEpoch = DateTime::kUnixEpoch / TimeSpan::kPerDay;

year_month_day DayOf(DateTime time) {
    return sys_days(std::chrono::days(time.ticks / TimeSpan::kPerDay - kDaysBeforeEpoch));
}
int64_t TicksOf(year_month_day day) {
    return (sys_days(day).time_since_epoch().count() + kDaysBeforeEpoch) * TimeSpan::kPerDay;
}

/// Takes so many digits off the beginning of a text.
bool TakeDigits(std::string_view& text, size_t count, int& number) {
    if (text.size() < count || text[0] == '-') return false;
    auto [end, error] = std::from_chars(text.data(), text.data() + count, number);
    if (error != std::errc() || end != text.data() + count) return false;
    text.remove_prefix(count);
    return true;
}
bool Take(std::string_view& text, char c) {
    if (!text.starts_with(c)) return false;
    text.remove_prefix(1);
    return true;
}

}  // namespace

DateTime DateTime::Of(int year, int month, int day, int hour, int minute, int second, Kind kind) {
    year_month_day date{std::chrono::year(year), std::chrono::month(month), std::chrono::day(day)};
    bool known = date.ok() && year >= 1 && year <= 9999 && hour >= 0 && hour < 24 && minute >= 0 &&
                 minute < 60 && second >= 0 && second < 60;
    if (!known) throw std::invalid_argument("no such date or time");
    return {TicksOf(date) + (hour * 3600 + minute * 60 + second) * TimeSpan::kPerSecond, kind};
}

int DateTime::Year() const { return static_cast<int>(DayOf(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DayOf(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DayOf(*this).day())); }

DateTime DateTime::AddMonths(int months) const {
    year_month_day date = DayOf(*this) + std::chrono::months(months);
    if (!date.ok()) date = date.year() / date.month() / std::chrono::last;
    return {TicksOf(date) + ticks % TimeSpan::kPerDay, kind};
}

DateTime DateTime::ToUtc() const {
    if (kind == Kind::Utc) return *this;
    std::tm local{};
    local.tm_year = Year() - 1900;
    local.tm_mon = Month() - 1;
    local.tm_mday = Day();
    local.tm_hour = Hour();
    local.tm_min = Minute();
    local.tm_sec = Second();
    local.tm_isdst = -1;
    DateTime utc = FromUnixSeconds(std::mktime(&local)) + TimeSpan{ticks % TimeSpan::kPerSecond};
    return {std::max<int64_t>(utc.ticks, 0), Kind::Utc};
}

std::string DateTime::ToText() const {
    if (kind == Kind::Local) return ToUtc().ToText();
    char text[40];
    int length =
        std::snprintf(text, sizeof text, "%04d-%02d-%02dT%02d:%02d:%02d.%07d", Year(), Month(), Day(), Hour(),
                      Minute(), Second(), static_cast<int>(ticks % TimeSpan::kPerSecond));
    while (text[length - 1] == '0') --length;
    if (text[length - 1] == '.') --length;
    return std::string(text, length) + (kind == Kind::Utc ? "Z" : "");
}

std::optional<DateTime> DateTime::FromText(std::string_view text) {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
    if (!TakeDigits(text, 4, year) || !Take(text, '-') || !TakeDigits(text, 2, month) || !Take(text, '-') ||
        !TakeDigits(text, 2, day))
        return std::nullopt;
    int64_t fraction = 0;
    if (Take(text, 'T') || Take(text, ' ')) {
        if (!TakeDigits(text, 2, hour) || !Take(text, ':') || !TakeDigits(text, 2, minute))
            return std::nullopt;
        if (Take(text, ':') && !TakeDigits(text, 2, second)) return std::nullopt;
        if (Take(text, '.')) {
            int digit = 0;
            for (int64_t worth = TimeSpan::kPerSecond / 10; TakeDigits(text, 1, digit); worth /= 10)
                fraction += digit * worth;
        }
    }
    Kind kind = Kind::Unspecified;
    TimeSpan ahead;  // of UTC
    if (Take(text, 'Z')) {
        kind = Kind::Utc;
    } else if (text.starts_with('+') || text.starts_with('-')) {
        int sign = text[0] == '-' ? -1 : 1, hours = 0, minutes = 0;
        text.remove_prefix(1);
        if (!TakeDigits(text, 2, hours)) return std::nullopt;
        Take(text, ':');
        if (!text.empty() && !TakeDigits(text, 2, minutes)) return std::nullopt;
        ahead = TimeSpan::Seconds(sign * (hours * 3600 + minutes * 60));
        kind = Kind::Utc;
    }
    if (!text.empty()) return std::nullopt;
    try {
        DateTime time = Of(year, month, day, hour, minute, second, kind) + TimeSpan{fraction} - ahead;
        return time.ticks < 0 ? DateTime{0, kind} : time;
    } catch (const std::invalid_argument&) {
        return std::nullopt;
    }
}

}  // namespace talvenor
