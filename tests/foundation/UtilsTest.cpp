#include <gtest/gtest.h>

#include "foundation/Utils.h"

namespace talvenor {

TEST(Utils, ShowsDurationsInEveryForm) {
    struct {
        int seconds;
        const char *clock, *withDays;
    } cases[] = {
        {-5, "", ""},
        {0, "", ""},
        {59, "00:00:59", "1m "},
        {3661, "01:01:01", "1h 1m "},
        {5400, "01:30:00", "1h 30m "},
        {86400, "24:00:00", "1d "},
        {90061, "25:01:01", "1d 1h 1m "},
        {360000, "100:00:00", "4d 4h "},
    };
    const DateTime now = DateTime::Of(2024, 5, 1);
    for (const auto& c : cases) {
        const DateTime then = now.AddSeconds(c.seconds);
        EXPECT_EQ(Utils::GetStringTimeByTimeSpan(now, then, false), c.clock) << c.seconds;
        EXPECT_EQ(Utils::GetStringTimeByTimeSpan(now, then, true), c.withDays) << c.seconds;
    }
}

TEST(Utils, CountsSecondsBetweenDatesAndTexts) {
    using Utils::GetTimeSpanByTotalSeconds;
    DateTime ten = DateTime::Of(2024, 5, 1, 10);
    EXPECT_EQ(GetTimeSpanByTotalSeconds(ten, "2024-05-01T09:59:30Z"), -30);
    EXPECT_EQ(GetTimeSpanByTotalSeconds(ten, "2024-05-01T10:00:00.9"), 0);
    EXPECT_EQ(GetTimeSpanByTotalSeconds("05/01/2024 09:00:00", ten), 3600);
    EXPECT_EQ(GetTimeSpanByTotalSeconds(ten, "soon"), INT32_MIN);
}

TEST(Utils, DrawsWithinTheLimits) {
    for (int i = 0; i < 500; ++i) {
        int64_t id = Utils::RandomLong();
        EXPECT_TRUE(id >= 1'000'000'000'000 && id < 9'000'000'000'000) << id;
    }
    EXPECT_EQ(Utils::RandomString(40).size(), 40u);
}

}  // namespace talvenor
