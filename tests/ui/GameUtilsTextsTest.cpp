#include <gtest/gtest.h>

#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

TEST(GameUtils, WritesNumbersShortWhereThereIsNoRoom) {
    const struct {
        int value;
        const char *amount, *price;
    } cases[] = {{-5, "0", "0"},
                 {99'999, "99999", "99999"},
                 {100'000, "100K", "100K"},
                 {1'500'000, "1500K", "1500K"},
                 {9'999'999, "9999K", "9999999"},
                 {12'345'678, "12M", "12345678"},
                 {20'000'000, "20M", "20M"}};
    for (const auto& test : cases) {
        EXPECT_EQ(GameUtils::MinimizeValue(test.value), test.amount);
        EXPECT_EQ(GameUtils::MinimizePrice(test.value), test.price);
    }
    EXPECT_EQ(GameUtils::GetTimeItemConsumable(ItemConsumableType::HERO_EXP_8_HOURS), "8h");
    EXPECT_EQ(GameUtils::GetTimeItemConsumableWithNoName(ItemConsumableType::CHEST_30_GEM), "");
    EXPECT_EQ(GameUtils::MinimizeValue(1, false), "");
    EXPECT_EQ(GameUtils::MakeOweAndRequireText(5, 10), "<color=#f2433f>5</color>/<color=#fff2c5>10</color>");
    EXPECT_EQ(GameUtils::MakeOweAndRequireText(5, 10, true),
              "<color=#fff2c5>5</color>/<color=#fff2c5>10</color>");
}

TEST(GameUtils, NamesTheLastStageThatWasFoughtOnTheWayToTheNextChapter) {
    GameConfigManager::LoadAll();
    for (const auto& [stage, name] : {std::pair{112, "1-12"}, {113, "1-12"}, {201, "2-1"}})
        EXPECT_EQ(GameUtils::GetStageName(stage), name);
    const int last = GameConfigManager::configCampaignChapter->GetLastCampaign()->id;
    EXPECT_EQ(GameUtils::GetStageName(last + 1), GameUtils::GetStageName(last));
}

TEST(GameUtils, TellsHowLongSomethingTakesOrIsAgo) {
    const struct {
        int seconds;
        const char *left, *chinese, *ago, *agoUpTo3Days;
    } cases[] = {{-1, "", "00:00:00", "Now", "Now"},
                 {59, "0m 59s", "00:00:59", "Now", "Now"},
                 {3'700, "1h 1m 40s", "01:01:40", "1h ago", "1h ago"},
                 {5'400, "1h 30m 0s", "01:30:00", "1h 30m ago", "1h 30m ago"},
                 {89'999, "1d 0h", "24:59:59", "1d ago", "1d ago"},
                 {200'000, "2d 7h", "55:33:20", "2d 7h ago", "2d 7h ago"},
                 {300'000, "3d 11h", "83:20:00", "3d 11h ago", "3d ago"}};
    for (const auto& test : cases) {
        EXPECT_EQ(GameUtils::GetStringTimeByTotalSeconds_Default(test.seconds), test.left);
        EXPECT_EQ(GameUtils::GetStringTimeByTotalSeconds_Chinese(test.seconds), test.chinese);
        EXPECT_EQ(GameUtils::GetStringTimeByTotalSecondsForChat(test.seconds), test.ago);
        EXPECT_EQ(GameUtils::GetRestrictedStringTimeByTotalSecond(test.seconds, 3), test.agoUpTo3Days);
    }
}

}  // namespace talvenor
