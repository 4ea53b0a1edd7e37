#include <gtest/gtest.h>

#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"

namespace talvenor {

struct UtcTimeTest : testing::Test {
    ~UtcTimeTest() override { Clock::SetUtcNow({}); }
    static std::string At(const char* now, DateTime (*operation)()) {
        Clock::SetUtcNow(*DateTime::FromText(now));
        return operation().ToText();
    }
};

TEST_F(UtcTimeTest, KnowsWhenWeeksAndMonthsBegin) {
    struct {
        const char* now;
        DateTime (*operation)();
        const char* result;
    } cases[] = {
        {"2024-05-04T23:59:59Z", &UtcTime::NextSunday, "2024-05-05T00:00:00Z"},
        {"2024-05-05T00:00:00Z", &UtcTime::NextSunday, "2024-05-12T00:00:00Z"},
        {"2024-05-05T00:00:00Z", &UtcTime::PreviousSunday, "2024-05-05T00:00:00Z"},
        {"2024-05-05T12:00:00Z", &UtcTime::NextMonday, "2024-05-06T00:00:00Z"},
        {"2024-05-06T12:00:00Z", &UtcTime::NextMonday, "2024-05-13T00:00:00Z"},
        {"2024-05-05T12:00:00Z", &UtcTime::PreviousMonday, "2024-04-29T00:00:00Z"},
        {"2024-01-31T12:00:00Z", &UtcTime::NextMonth, "2024-02-01T00:00:00Z"},
        {"2024-12-31T23:59:59Z", &UtcTime::NextMonth, "2025-01-01T00:00:00Z"},
        {"2024-02-28T23:59:59Z", &UtcTime::Tomorrow, "2024-02-29T00:00:00Z"},
    };
    for (const auto& c : cases) EXPECT_EQ(At(c.now, c.operation), c.result) << c.now;
    At("2024-01-07T00:00:00Z", &UtcTime::Now);
    EXPECT_EQ(UtcTime::CurrentWeek(), 2);
    EXPECT_EQ(UtcTime::NextMidnightDays(-1).ToText(), "2024-01-06T00:00:00Z");
}

TEST_F(UtcTimeTest, CountsFromUnixTimeAndFrom2020) {
    struct {
        const char* now;
        int64_t seconds;
        int shift, hours;
    } cases[] = {
        {"2020-01-01T00:59:59.9Z", 1577840399, 3599, 0},
        {"2020-01-01T01:00:00Z", 1577840400, 3600, 1},
        {"2019-12-31T23:30:00Z", 1577835000, -1800, 0},
        {"1969-12-31T23:59:59.5Z", -1, -1577836801, -438288},
    };
    for (const auto& c : cases) {
        Clock::SetUtcNow(*DateTime::FromText(c.now));
        EXPECT_EQ(UtcTime::CurrentSeconds(), c.seconds);
        EXPECT_EQ(UtcTime::CurrentShiftSeconds(), c.shift);
        EXPECT_EQ(UtcTime::HoursFromBegin2020(), c.hours);
    }
    EXPECT_EQ(UtcTime::CurrentMilliSeconds(), -500);
    EXPECT_EQ(UtcTime::ConvertFromUnixTimestamp(-0.0005).ToText(), "1969-12-31T23:59:59.999Z");
    EXPECT_THROW(UtcTime::ConvertFromUnixTimestamp(1e12), std::out_of_range);
}

TEST_F(UtcTimeTest, LocalDatesFollowTheDevice) {
    setenv("TZ", "XST-7", 1);  // seven hours ahead of UTC
    DateTime date = DateTime::Of(2024, 5, 1, 12);
    int64_t utc = UtcTime::ConvertToUnixTimestamp(date);
    date.kind = DateTime::Kind::Unspecified;
    EXPECT_EQ(UtcTime::ConvertToUnixTimestamp(date), utc - 25200);
    unsetenv("TZ");
}

TEST_F(UtcTimeTest, ReadsEveryConfiguredForm) {
    for (const char* text :
         {"2024-05-01T12:00:30.25Z", "2024-05-01 12:00:30.250000", "2024-05-01 12:00.30.25"}) {
        EXPECT_EQ(UtcTime::Read(text).ToText(), "2024-05-01T12:00:30.25Z") << text;
    }
    EXPECT_EQ(UtcTime::Read("05/01/2024").ticks, 0);
    EXPECT_EQ(
        UtcTime::FindDiffDays(UtcTime::Read("2024-05-01 23:59:00"), UtcTime::Read("2024-05-02 00:01:00")), 1);
}

}  // namespace talvenor
