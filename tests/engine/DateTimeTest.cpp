#include <gtest/gtest.h>

#include "engine/values/DateTime.h"

namespace talvenor {

TEST(DateTime, KnowsTheCalendar) {
    DateTime time = DateTime::Of(2024, 1, 31, 12, 30, 5);
    EXPECT_EQ(time, DateTime::FromUnixSeconds(1706704205));
    EXPECT_EQ(time.AddMonths(1).ToText(), "2024-02-29T12:30:05Z");
    EXPECT_EQ(time.AddMonths(-2).ToText(), "2023-11-30T12:30:05Z");
    EXPECT_EQ(time.Year() * 10000 + time.Month() * 100 + time.Day(), 20240131);
    EXPECT_EQ(time.DayOfWeek(), 3);
    EXPECT_EQ(DateTime().Year(), 1);
    EXPECT_THROW(DateTime::Of(2023, 2, 29), std::invalid_argument);
}

TEST(DateTime, ReadsAndWritesText) {
    struct {
        const char* text;
        const char* written;  // null: no date
    } cases[] = {
        {"0001-01-01T00:00:00", "0001-01-01T00:00:00"},
        {"9999-12-31T23:59:59.9999999Z", "9999-12-31T23:59:59.9999999Z"},
        {"2024-05-01T12:00:00.50Z", "2024-05-01T12:00:00.5Z"},
        {"2024-05-01T12:00:10", "2024-05-01T12:00:10"},
        {"2024-05-01T02:30:00+07:00", "2024-04-30T19:30:00Z"},
        {"0001-01-01T00:00:00+07:00", "0001-01-01T00:00:00Z"},
        {"2024-05-01", "2024-05-01T00:00:00"},
        {"2024-05-01 12:34", "2024-05-01T12:34:00"},
        {"2024-02-30T00:00:00", nullptr},
        {"2024-05-01T24:00:00", nullptr},
        {"2024-05-01T12:00:00.5x", nullptr},
        {"-024-05-01", nullptr},
        {"today", nullptr},
        {"", nullptr},
    };
    for (const auto& c : cases) {
        auto time = DateTime::FromText(c.text);
        EXPECT_EQ(time ? time->ToText() : "none", c.written ? c.written : "none") << c.text;
    }
}

TEST(DateTime, FollowsPatterns) {
    struct {
        const char* pattern;
        const char* text;
        const char* time;  // null: does not fit
    } cases[] = {
        {"yyyy-MM-dd HH:mm:ss,fff", "2024-05-01 13:05:00,250", "2024-05-01T13:05:00.25"},
        {"yyyy-MM-dd HH:mm:ss,fff", "2024-05-01 13:05:00,25", nullptr},
        {"yyyy-MM-dd HH:mm:ss,fff", " 2024-05-01 13:05:00,250", nullptr},
        {"yyyy-MM-ddTHH:mm:ss.FFFZ", "2024-05-01T13:05:00.25Z", "2024-05-01T13:05:00.25Z"},
        {"yyyy-MM-ddTHH:mm:ss.FFFZ", "2024-05-01T13:05:00Z", "2024-05-01T13:05:00Z"},
        {"yyyy-MM-ddTHH:mm:ss.FFFZ", "2024-05-01T13:05:00.1234Z", nullptr},
        {"yyyy-MM-dd HH:mm.ss", "2024-05-01 13:05.07", "2024-05-01T13:05:07"},
        {"MM/dd/yyyy h:mm tt", "05/01/2024 1:05 PM", "2024-05-01T13:05:00"},
        {"MM/dd/yyyy h:mm tt", "05/01/2024 12:05 AM", "2024-05-01T00:05:00"},
        {"dd.MM.yyyy", "31.04.2024", nullptr},
        {"HH:mm", "-1:05", nullptr},
    };
    for (const auto& c : cases) {
        auto time = DateTime::Parse(c.text, c.pattern);
        EXPECT_EQ(time ? time->ToText() : "none", c.time ? c.time : "none") << c.text;
        EXPECT_EQ(time ? time->Format(c.pattern) : c.text, c.text);
    }
}

}  // namespace talvenor
