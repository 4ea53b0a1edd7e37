#include <gtest/gtest.h>

#include "engine/time/Clock.h"
#include "model/config/ConfigBadWord.h"
#include "model/config/ConfigBattlePass.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigHallOfFameReward.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/ConfigQuest.h"
#include "model/config/ConfigTower.h"
#include "model/config/Tables.h"
#include "model/events/GameEventType.h"
#include "model/items/HeroGearInfo.h"
#include "model/pvp/HallOfFameRewardType.h"

namespace talvenor {
namespace {

TEST(ConfigCampaignChapter, ReadsEnemiesWithTheirGear) {
    With<ConfigCampaignChapter> table(
        Rows{{{"id", "1205"},
              {"enemyId", "1_1005_80_3_2;2_x_80_3_2_7;3_9_1_0_0_7_9"},
              {"enemyGear",
               R"([{"idx":1,"id":"13001;24002","lv":"5;6"},{"idx":2,"id":"13001;24002","lv":"5"}])"}}});
    const HeroTeam& enemies = table.GetConfigById(1205)->listEnemyInfo;
    ASSERT_EQ(enemies.size(), 3u);
    const BattleHeroInfo &first = **enemies.Find(1), &second = **enemies.Find(2), &third = **enemies.Find(3);
    EXPECT_EQ(first.id, 1005);
    EXPECT_EQ(first.signatureLevel, -1);
    ASSERT_EQ(first.listGearEquipped.size(), 2u);
    EXPECT_EQ(first.listGearEquipped[1]->lv, 6);
    EXPECT_EQ(first.listGearEquipped[1]->rarity, 4);
    EXPECT_EQ(second.id, 0);  // no number
    EXPECT_EQ(second.signatureLevel, 7);
    EXPECT_TRUE(second.listGearEquipped.empty());  // two gears and one number of stars
    EXPECT_EQ(third.signatureLevel, -1);           // a number too many
}

TEST(ConfigCampaignChapter, EveryTeamOfATeamStageHasItsOwnGear) {
    const char* kTeam = R"("0_5_1_0_0")";
    With<ConfigCampaignChapter> table(
        Rows{{{"id", "3104"},
              {"listEnemyId", std::string("[") + kTeam + "," + kTeam + "]"},
              {"listEnemyGear",
               R"({"0":[{"idx":0,"id":"11001","lv":"1"}],"1":[{"idx":0,"id":"11002","lv":"1"}]})"}}});
    const auto& teams = table.GetConfigById(3104)->listEnemyIdGroupStage;
    ASSERT_EQ(teams.size(), 2u);
    EXPECT_EQ((*teams[0].Find(0))->listGearEquipped.at(0)->id, 11001);
    EXPECT_EQ((*teams[1].Find(0))->listGearEquipped.at(0)->id, 11002);
    const Rows twice{{{"id", "3104"}, {"listEnemyId", R"(["0_5_1_0_0;0_6_1_0_0"])"}}};
    EXPECT_THROW(With<ConfigCampaignChapter>{twice}, std::invalid_argument) << "two enemies in one slot";
    With<ConfigTower> floor(Rows{{{"level", "1"}, {"enemyId", "0_5_1_0_0;0_6_1_0_0"}}});
    EXPECT_EQ((*floor.GetRecordByIndex(1)->listEnemyInfo.Find(0))->id, 6) << "there the last one counts";
}

TEST(ConfigEvent, AnEventHasItsTimeAndItsStage) {
    struct AtNoon {
        AtNoon() { Clock::SetUtcNow(DateTime::Of(2024, 5, 1, 12)); }
        ~AtNoon() { Clock::SetUtcNow({}); }
    } now;
    const struct {
        const char *from, *to, *active;
        bool isActive, isExpired;
    } cases[] = {{"2024-05-01 12:00:00", "2024-05-02 00:00:00", "true", true, false},
                 {"2024-04-01 00:00:00", "2024-05-01 12:00:00", "true", false, true},
                 {"2024-05-01 12:00:01", "2024-05-02 00:00:00", "true", false, false},
                 {"2024-04-01 00:00:00", "2024-05-02 00:00:00", "false", false, false},
                 {"some day", "2024-05-02 00:00:00", "true", true, false},
                 {"2024-04-01 00:00:00", "", "true", false, true}};
    for (const auto& test : cases) {
        Replaced table(GameConfigManager::configEvent, "ConfigEvent",
                       {{{"id", "1"},
                         {"eventType", "Lunar"},
                         {"unlockAt", "105"},
                         {"activeAt", test.from},
                         {"expiredAt", test.to},
                         {"active", test.active}}});
        EXPECT_EQ(ConfigEvent::IsEventActive(GameEventType::Lunar), test.isActive) << test.from;
        EXPECT_EQ(ConfigEvent::IsEventExpired(GameEventType::Lunar), test.isExpired) << test.from;
        EXPECT_EQ(ConfigEvent::HasAnyEventActive(105), test.isActive);
        EXPECT_FALSE(ConfigEvent::HasAnyEventActive(104));
    }
}

TEST(ConfigQuestChest, ServesTheRangeOfTheStageElseTheHighest) {
    auto chest = [](const char* id, const char* from, const char* to, const char* points) {
        return Row{{"id", id},
                   {"line", "daily"},
                   {"minChapter", from},
                   {"maxChapter", to},
                   {"needQuestPoint", points}};
    };
    With<ConfigQuestChest> table({chest("1", "1;1", "10;99", "20"), chest("2", "11;0", "30;0", "40"),
                                  chest("3", "11;0", "30;0", "20")});
    auto ids = [&](std::string_view line, int stage) {
        std::string text;
        for (const auto* found : table.GetChestsByCampaignStage(line, stage))
            text += std::to_string(found->id);
        return text;
    };
    EXPECT_EQ(ids("daily", 500), "1");
    EXPECT_EQ(ids("daily", 1500), "32");
    EXPECT_EQ(ids("daily", 5000), "32");
    EXPECT_EQ(ids("progress", 500), "");
}

TEST(ConfigIdleReward, GoesByTheLastStageReached) {
    auto stage = [](const char* id, const char* chapter, const char* node, const char* epic) {
        return Row{{"id", id},
                   {"Chapter", chapter},
                   {"Node", node},
                   {"GoldPerMinute", "35"},
                   {"HeroEssenceCooldown", "7"},
                   {"RareItemCooldown", "60"},
                   {"EpicItemCooldown", epic}};
    };
    With<ConfigIdleReward> table(
        {stage("1", "1", "1", "0"), stage("2", "1", "5", "0"), stage("3", "2", "1", "600")});
    for (auto [asked, found] : {std::pair(100, 1), {105, 2}, {150, 2}, {999, 3}})
        EXPECT_EQ(table.GetConfigByStage(asked)->id, found) << asked;
    EXPECT_EQ(table.GetNextConfigWithNewGear(101)->id, 3);
    const ConfigIdleRewardRecord& first = *table.GetConfigByStage(101);
    EXPECT_EQ(first.GetGoldProfitEach(120), 4200);
    EXPECT_EQ(first.GetHeroEssenceProfitEach(120), 1028);
    EXPECT_EQ(first.GetBlessingEssenceProfitEach(120), 0);  // it doesn't drop here
}

TEST(ConfigClanBossReward, GoldGoesOnFromTierToTier) {
    Replaced table(
        GameConfigManager::configClanBossReward, "ConfigClanBossReward",
        {{{"itemChest", "1"}, {"requiredDamage", "1000"}, {"goldMileStone", "500"}, {"goldFactor", "2"}},
         {{"itemChest", "2"}, {"requiredDamage", "5000"}, {"goldMileStone", "900"}, {"goldFactor", "10"}}});
    EXPECT_EQ(ConfigClanBossReward::GetGoldRewardByDamage(267), 100);
    EXPECT_EQ(ConfigClanBossReward::GetGoldRewardByDamage(2000), 1000);
    EXPECT_EQ(ConfigClanBossReward::GetGoldRewardByDamage(11000), 1500);
    EXPECT_EQ(GameConfigManager::configClanBossReward->GetConfigByDamage(999), nullptr);
}

TEST(ConfigHallOfFameReward, ACampaignStageMustBeWonAndATowerFloorReached) {
    using enum HallOfFameRewardType;
    With<ConfigHallOfFameReward> table(
        {{{"id", "1"}, {"campaign", "1000"}, {"tower", "10"}, {"gemReward", "50"}},
         {{"id", "2"}, {"campaign", "2000"}, {"gemReward", "100"}},
         {{"id", "3"}, {"tower", "20"}, {"gemReward", "70"}}});
    EXPECT_EQ(table.GetIdByTypeValue(Campaign, 2000), 1);
    EXPECT_EQ(table.GetIdByTypeValue(Campaign, 2001), 2);
    EXPECT_EQ(table.GetIdByTypeValue(Tower, 20), 3);
    EXPECT_EQ(table.GetIdByTypeValue(Elf, 20), -1);
    EXPECT_EQ(table.GetPointRewardByIndex(Tower, 1), std::pair(20, 70));
    EXPECT_EQ(table.GetPointRewardByIndex(Tower, 2), std::pair(-1, 0));
}

TEST(ConfigBattlePass, EachPassHasLevelsOfItsOwn) {
    Replaced table(GameConfigManager::ConfigBattlePass, "ConfigBattlePass",
                   {{{"id", "1"}, {"type", "heroic"}, {"level", "1"}, {"cumQP", "50"}},
                    {{"id", "2"}, {"type", "heroic"}, {"level", "2"}, {"cumQP", "90"}},
                    {{"id", "3"}, {"type", "Heroic"}, {"level", "3"}},
                    {{"id", "4"}, {"type", "crusade"}, {"level", "1"}, {"cumQP", "7"}}});
    EXPECT_EQ(ConfigBattlePass::HEROIC_EXP_TREE(), (std::vector{0, 50, 90}));
    EXPECT_EQ(ConfigBattlePass::HEROIC_MAX_LEVEL(), 2);
    EXPECT_EQ(ConfigBattlePass::CRUSADE_EXP_TREE(), (std::vector{0, 7}));
}

TEST(ConfigBadNickname, ABlankLineForbidsNothing) {
    With<ConfigBadNickname> table({{{"word", "Villain"}}, {{"word", ""}}, {{"word", " "}}});
    EXPECT_EQ(table.Records().size(), 1u);
    EXPECT_TRUE(table.ContainBadWord("vill ain"));
    EXPECT_FALSE(table.ContainBadWord("xvillainx"));
}

}  // namespace
}  // namespace talvenor
