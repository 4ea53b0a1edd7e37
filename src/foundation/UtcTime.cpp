#include "foundation/UtcTime.h"

#include <cmath>
#include <stdexcept>

#include "engine/time/Clock.h"

namespace talvenor {
namespace {

int64_t FloorDivide(int64_t a, int64_t b) { return a / b - (a % b < 0); }

/// Returns 00:00 on the next day after today that is the given day of the week. Sunday is 0.
DateTime NextWeekday(int day) {
    DateTime now = UtcTime::Now();
    int ahead = (day + 7 - now.DayOfWeek()) % 7;
    return now.AddDays(ahead == 0 ? 7 : ahead).Date();
}

}  // namespace

DateTime UtcTime::Read(std::string_view text) {
    for (std::string_view format : DefaultDateTimeFormats)
        if (auto date = DateTime::Parse(text, format)) return {date->ticks, DateTime::Kind::Utc};
    return {0, DateTime::Kind::Utc};
}

DateTime UtcTime::Now() { return Clock::UtcNow(); }
DateTime UtcTime::ToDay() { return Now().Date(); }
DateTime UtcTime::Tomorrow() { return NextMidnightDays(1); }
DateTime UtcTime::NextMidnightDays(int day) { return Now().AddDays(day).Date(); }
DateTime UtcTime::NextSunday() { return NextWeekday(0); }
DateTime UtcTime::PreviousSunday() { return NextSunday().AddDays(-7); }
DateTime UtcTime::NextMonday() { return NextWeekday(1); }
DateTime UtcTime::PreviousMonday() { return NextMonday().AddDays(-7); }

DateTime UtcTime::NextMonth() {
    DateTime next = ToDay().AddMonths(1);
    return next.AddDays(1 - next.Day());
}

int UtcTime::CurrentWeek() {
    DateTime now = Now(), newYear = DateTime::Of(now.Year(), 1, 1);
    return static_cast<int>((now - newYear).WholeDays() + newYear.DayOfWeek()) / 7 + 1;
}

int64_t UtcTime::CurrentSeconds() { return ConvertToUnixTimestamp(Now()); }
int64_t UtcTime::CurrentMilliSeconds() { return ConvertToUnixTimestampInMilli(Now()); }

int UtcTime::CurrentShiftSeconds() {
    return static_cast<int>(static_cast<uint32_t>(CurrentSeconds()) - static_cast<uint32_t>(SHIFT_TIME));
}
int UtcTime::HoursFromBegin2020() {
    return static_cast<int>((CurrentSeconds() - SHIFT_TIME) / SECOND_IN_HOUR);
}

int64_t UtcTime::ConvertToUnixTimestamp(DateTime date) {
    return FloorDivide(date.ToUtc().ticks - DateTime::kUnixEpoch, TimeSpan::kPerSecond);
}
int64_t UtcTime::ConvertToUnixTimestampInMilli(DateTime date) {
    return FloorDivide(date.ToUtc().ticks - DateTime::kUnixEpoch, TimeSpan::kPerMillisecond);
}

DateTime UtcTime::ConvertFromUnixTimestamp(double timestamp) {
    constexpr double kFirst = -62135596800, kLast = 253402300799.9994;
    if (!(timestamp >= kFirst && timestamp <= kLast)) throw std::out_of_range("no year has this Unix time");
    return {DateTime::kUnixEpoch + std::llround(timestamp * 1000) * TimeSpan::kPerMillisecond,
            DateTime::Kind::Utc};
}

int UtcTime::FindDiffDays(DateTime oldTime, DateTime newTime) {
    return static_cast<int>((newTime.Date() - oldTime.Date()).WholeDays());
}

}  // namespace talvenor
