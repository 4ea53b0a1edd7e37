#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/Utils.h"

namespace talvenor {

TEST(Utils, ShowsDurationsInEveryForm) {
    struct {
        int seconds;
        const char *clock, *withDays, *two, *digits, *ago;
    } cases[] = {
        {-5, "", "", "", "", "Now"},
        {0, "", "", "0m 0s", "00:00:00", "Now"},
        {59, "00:00:59", "1m ", "0m 59s", "00:00:59", "Now"},
        {3661, "01:01:01", "1h 1m ", "1h 1m 1s", "01:01:01", "1h ago"},
        {5400, "01:30:00", "1h 30m ", "1h 30m 0s", "01:30:00", "1h 30m ago"},
        {86400, "24:00:00", "1d ", "1d 0h", "01:00", "1d ago"},
        {90061, "25:01:01", "1d 1h 1m ", "1d 1h", "01:01", "1d 1h ago"},
        {360000, "100:00:00", "4d 4h ", "4d 4h", "04:04", "4d 4h ago"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(Utils::GetStringTimeByTotalSeconds(c.seconds, false), c.clock) << c.seconds;
        EXPECT_EQ(Utils::GetStringTimeByTotalSeconds(c.seconds, true), c.withDays) << c.seconds;
        EXPECT_EQ(Utils::GetStringTimeByTotalSeconds(c.seconds), c.two) << c.seconds;
        EXPECT_EQ(Utils::GetStringTimeByTotalSeconds_1(c.seconds), c.digits) << c.seconds;
        EXPECT_EQ(Utils::GetStringTimeAgo(c.seconds), c.ago) << c.seconds;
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
    std::set<float> ints, floats;
    for (int i = 0; i < 500; ++i) {
        int64_t id = Utils::RandomLong();
        EXPECT_TRUE(id >= 1'000'000'000'000 && id < 9'000'000'000'000) << id;
        ints.insert(static_cast<float>(Utils::RandomMinMaxFromString<int>("1%3", '%')));
        floats.insert(Utils::RandomMinMaxFromString<float>("1%1.3", '%'));
    }
    EXPECT_EQ(ints, (std::set<float>{1, 2}));
    EXPECT_EQ(floats, (std::set<float>{1, 1.1f, 1.2f, 1.3f}));
    EXPECT_EQ(Utils::RandomMinMaxFromString<int>("1;3", '%'), 0);
    EXPECT_EQ(Utils::GetRandomValueIndex(std::vector<double>{0, 1}, 5), 1);
    EXPECT_EQ(Utils::GetRandomValueIndex(std::vector<double>{}, 5), 5);
    EXPECT_EQ(Utils::RandomString(40).size(), 40u);
}

TEST(Utils, Levels) {
    const int tree[] = {0, 0, 100, 300};
    EXPECT_EQ(Utils::FindLevel(1, 250, tree, 1), 2);
    EXPECT_EQ(Utils::FindLevel(4, 250, tree, 1), 4);
    Map<Text, int> rising{{"a", 10}, {"b", 20}, {"c", 30}};
    EXPECT_EQ(Utils::BinarySearchIndex(rising, 30), 3);
    EXPECT_EQ(Utils::BinarySearchIndex(rising, 5), 1);
    EXPECT_EQ(Utils::BinarySearchIndex({}, 5), 1);
}

TEST(Utils, RefusesWrongEndPoints) {
    EXPECT_EQ(Utils::CreateIPEndPoint("10.0.0.1:8080").port, 8080);
    for (auto [text, message] : {std::pair{"10.0.0.1", "Invalid endpoint format"},
                                 {"::1:80", "Invalid endpoint format"},
                                 {"host:80", "Invalid ip-adress"},
                                 {"10.0.0.1:-1", "Invalid port"},
                                 {"10.0.0.1:", "Invalid port"}}) {
        try {
            Utils::CreateIPEndPoint(text);
            ADD_FAILURE() << text;
        } catch (const std::invalid_argument& error) {
            EXPECT_STREQ(error.what(), message) << text;
        }
    }
    EXPECT_THROW(Utils::CreateIPEndPoint("10.0.0.1:70000"), std::out_of_range);
}

TEST(Utils, TurnsATableIntoJson) {
    std::string file = Files::Data("table.tsv");
    Files::Write(file, std::string("\xFF\xFEi\0d\0\t\0N\0o\0t\0e\0\t\0q\0\n\0"
                                   "1\0\t\0x\0\t\0.\0"
                                   "5\0\n\0",
                                   36));
    EXPECT_EQ(Utils::CreateJsonFromCSV(file, {"designer notes"}), R"([{"id":1,"q":0.5}])");
}

}  // namespace talvenor
