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

/// Removes `count` digits from the beginning of a text, and reads them as a number.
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

/// Removes and returns the repeated letter at the beginning of a pattern, such as "yyyy".
std::string_view TakeRun(std::string_view& pattern) {
    std::string_view run = pattern.substr(0, pattern.find_first_not_of(pattern[0]));
    pattern.remove_prefix(run.size());
    return run;
}

/// The parts of a date that a pattern can contain.
struct Fields {
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

    int* Of(char letter) {
        switch (letter) {
            case 'y':
                return &year;
            case 'M':
                return &month;
            case 'd':
                return &day;
            case 'H':
            case 'h':
                return &hour;
            case 'm':
                return &minute;
            case 's':
                return &second;
            default:
                return nullptr;
        }
    }
};

std::string Digits(int number, size_t count) {
    std::string digits = std::to_string(number);
    return digits.size() < count ? std::string(count - digits.size(), '0') + digits : digits;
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

std::string DateTime::Format(std::string_view pattern) const {
    Fields fields{Year(), Month(), Day(), Hour(), Minute(), Second()};
    std::string text;
    while (!pattern.empty()) {
        std::string_view run = TakeRun(pattern);
        if (const int* number = fields.Of(run[0])) {
            text += Digits(run[0] == 'h' ? (*number + 11) % 12 + 1 : *number, run.size());
        } else if (run[0] == 't') {
            text += Hour() < 12 ? "AM" : "PM";
        } else if (run[0] == 'f' || run[0] == 'F') {
            std::string fraction = Digits(static_cast<int>(ticks % TimeSpan::kPerSecond), 7);
            fraction.resize(std::min(run.size(), fraction.size()));
            if (run[0] == 'F') fraction.resize(fraction.find_last_not_of('0') + 1);
            if (fraction.empty() && text.ends_with('.')) text.pop_back();
            text += fraction;
        } else {
            text += run;
        }
    }
    return text;
}

std::optional<DateTime> DateTime::Parse(std::string_view text, std::string_view pattern) {
    Fields fields;
    int64_t fraction = 0;
    int half = -1;  // hours that AM or PM adds; -1 without them
    Kind kind = pattern.ends_with('Z') ? Kind::Utc : Kind::Unspecified;
    while (!pattern.empty()) {
        std::string_view run = TakeRun(pattern);
        if (int* number = fields.Of(run[0])) {
            bool two =
                run.size() == 1 && text.size() > 1 && text[1] >= '0' && text[1] <= '9';  // "h" reads "12"
            if (!TakeDigits(text, two ? 2 : run.size(), *number)) return std::nullopt;
            if (run[0] == 'h' && (*number < 1 || *number > 12)) return std::nullopt;
        } else if (run[0] == 't') {
            half = text.starts_with("AM") ? 0 : 12;
            if (half == 12 && !text.starts_with("PM")) return std::nullopt;
            text.remove_prefix(2);
        } else if (run[0] == 'f' || run[0] == 'F') {
            size_t count = 0;
            int digit = 0;
            for (int64_t worth = TimeSpan::kPerSecond / 10; count < run.size() && TakeDigits(text, 1, digit);
                 ++count, worth /= 10)
                fraction += digit * worth;
            if (run[0] == 'f' && count < run.size()) return std::nullopt;
        } else if (text.starts_with(run)) {
            text.remove_prefix(run.size());
        } else if (run == "." && pattern.starts_with('F')) {
            TakeRun(pattern);  // without a fraction the point is missing, too
        } else {
            return std::nullopt;
        }
    }
    if (!text.empty()) return std::nullopt;
    if (half >= 0) fields.hour = fields.hour % 12 + half;
    try {
        return Of(fields.year, fields.month, fields.day, fields.hour, fields.minute, fields.second, kind) +
               TimeSpan{fraction};
    } catch (const std::invalid_argument&) {
        return std::nullopt;
    }
}

}  // namespace talvenor
