#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "engine/values/DateTime.h"

namespace talvenor {

/// The current date and time in UTC. The game's days, weeks and months begin by UTC for all players, wherever
/// they are. The time comes from the device's clock, even if that is wrong.
class UtcTime {
public:
    static constexpr int SECOND_IN_MINUTE = 60;
    static constexpr int SECOND_IN_HOUR = 3600;
    static constexpr int SECOND_IN_DAY = 86400;
    static constexpr int SECOND_IN_7_DAY = 604800;
    static constexpr int SECOND_IN_30_DAY = 2592000;
    static constexpr int SHIFT_TIME = 1577836800;  // 2020-01-01

    /// The formats that Read knows, in the order in which it tries them.
    static constexpr std::array<std::string_view, 15> DefaultDateTimeFormats{
        "yyyy-MM-ddTHH:mm:ss.FFFFFFZ", "yyyy-MM-ddTHH:mm:ss.FFFFZ", "yyyy-MM-ddTHH:mm:ss.FFFZ",
        "yyyy-MM-ddTHH:mm:ss.FFZ",     "yyyy-MM-ddTHH:mm:ssZ",      "yyyy-MM-dd HH:mm:ssZ",
        "yyyy-MM-dd HH:mm:ss.FFFFFF",  "yyyy-MM-dd HH:mm:ss.FFFF",  "yyyy-MM-dd HH:mm:ss.FFF",
        "yyyy-MM-dd HH:mm:ss.FF",      "yyyy-MM-dd HH:mm:ss",       "yyyy-MM-dd HH:mm.ss.FFFF",
        "yyyy-MM-dd HH:mm.ss.FFF",     "yyyy-MM-dd HH:mm.ss.FF",    "yyyy-MM-dd HH:mm.ss"};
    /// Reads a date in any of these formats, as UTC. Returns the zero date for any other text.
    static DateTime Read(std::string_view text);

    static DateTime Now();
    static DateTime ToDay();
    static DateTime Tomorrow();
    static DateTime NextMidnightDays(int day);
    static DateTime NextSunday();      // the one after today, if today is Sunday
    static DateTime PreviousSunday();  // today, if today is Sunday
    static DateTime NextMonday();
    static DateTime PreviousMonday();
    static DateTime NextMonth();
    /// Returns the number of the current week in the year. Weeks begin on Sunday, and the first week is the
    /// one with January 1.
    static int CurrentWeek();

    static int64_t CurrentSeconds();
    static int64_t CurrentMilliSeconds();
    static int CurrentShiftSeconds();  // seconds since 2020-01-01
    static int HoursFromBegin2020();

    /// Returns the Unix time of a date, rounded down.
    static int64_t ConvertToUnixTimestamp(DateTime date);
    static int64_t ConvertToUnixTimestampInMilli(DateTime date);
    /// Throws if the date would be outside the years 1 to 9999.
    static DateTime ConvertFromUnixTimestamp(double timestamp);
    /// Returns the number of days from one date to another, ignoring the time of day.
    static int FindDiffDays(DateTime oldTime, DateTime newTime);
};

}  // namespace talvenor
