#pragma once

#include <array>
#include <cstdint>
#include <string_view>

#include "engine/values/DateTime.h"

namespace talvenor {

/// What time it is for the game, and when its days, weeks and months begin: those of UTC, wherever the player
/// is. It follows the device's clock, also when that is wrong.
class UtcTime {
public:
    static constexpr int SECOND_IN_MINUTE = 60;
    static constexpr int SECOND_IN_HOUR = 3600;
    static constexpr int SECOND_IN_DAY = 86400;
    static constexpr int SECOND_IN_7_DAY = 604800;
    static constexpr int SECOND_IN_30_DAY = 2592000;
    static constexpr int SHIFT_TIME = 1577836800;  // 2020-01-01

    /// How tables and servers write dates, in the order to try.
    static constexpr std::array<std::string_view, 15> DefaultDateTimeFormats{
        "yyyy-MM-ddTHH:mm:ss.FFFFFFZ", "yyyy-MM-ddTHH:mm:ss.FFFFZ", "yyyy-MM-ddTHH:mm:ss.FFFZ",
        "yyyy-MM-ddTHH:mm:ss.FFZ",     "yyyy-MM-ddTHH:mm:ssZ",      "yyyy-MM-dd HH:mm:ssZ",
        "yyyy-MM-dd HH:mm:ss.FFFFFF",  "yyyy-MM-dd HH:mm:ss.FFFF",  "yyyy-MM-dd HH:mm:ss.FFF",
        "yyyy-MM-dd HH:mm:ss.FF",      "yyyy-MM-dd HH:mm:ss",       "yyyy-MM-dd HH:mm.ss.FFFF",
        "yyyy-MM-dd HH:mm.ss.FFF",     "yyyy-MM-dd HH:mm.ss.FF",    "yyyy-MM-dd HH:mm.ss"};
    /// A date in any of these forms, as UTC; the zero date for any other text.
    static DateTime Read(std::string_view text);

    static DateTime Now();
    static DateTime ToDay();
    static DateTime Tomorrow();
    static DateTime NextMidnightDays(int day);
    static DateTime NextSunday();      // never today
    static DateTime PreviousSunday();  // today, on a Sunday
    static DateTime NextMonday();
    static DateTime PreviousMonday();
    static DateTime NextMonth();
    /// The week of the year. Weeks begin on Sunday; the first one is that of January 1.
    static int CurrentWeek();

    static int64_t CurrentSeconds();
    static int64_t CurrentMilliSeconds();
    static int CurrentShiftSeconds();  // since 2020
    static int HoursFromBegin2020();

    /// Unix time, rounded down.
    static int64_t ConvertToUnixTimestamp(DateTime date);
    static int64_t ConvertToUnixTimestampInMilli(DateTime date);
    /// Throws beyond the year 9999.
    static DateTime ConvertFromUnixTimestamp(double timestamp);
    /// Days from date to date, whatever the time of day.
    static int FindDiffDays(DateTime oldTime, DateTime newTime);
};

}  // namespace talvenor
