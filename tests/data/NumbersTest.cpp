#include <gtest/gtest.h>

#include "data/Me.h"
#include "model/data/PFHero.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "platform/AnalyticsServices.h"
#include "spare/PFCustomItem.h"
#include "spare/PFPlayerDataFlag.h"

namespace talvenor {
namespace {

TEST(Statistics, HaveNamesOfTheirOwnOnEachServer) {
    const struct {
        const char* name;
        int server;
        const char* key;
    } cases[] = {{"stage", 1, "stage"},
                 {"stage", 2, "stage_2"},
                 {"stage", 27, "stage_27"},
                 {"towerLevel", 26, "towerLevel_26"},
                 {"towerLevel", 27, "towerLevel"},
                 {"ladderPoint", 49, "ladderPoint_49"},
                 {"ladderPoint", 50, "ladderPoint_2"},
                 {"ladderPoint", 58, "ladderPoint_11"},
                 {"ladderPoint", 79, "ladderPoint_34"},
                 {"ladderPoint", 80, "ladderPoint"},
                 {"ladderPoint_2", 50, "ladderPoint_2"}};
    for (const auto& c : cases)
        EXPECT_EQ(PFStatistic::GetKeyStatisticLeaderboardByServer(c.name, c.server), c.key);
}

TEST(Statistics, KeepTheBestOfAllServersAtLoginAndThenWhatComes) {
    PFStatistic statistic;
    statistic.ImportFromPlayFab({{"stage", 305},
                                 {"stage_3", 210},
                                 {"towerLevelElf_3", 0},
                                 {"raceElf", 9},
                                 {"raceElf_3", 4},
                                 {"summon10", -3},
                                 {"vipExp", -3}});
    EXPECT_EQ(statistic.Stage, 305);
    EXPECT_EQ(statistic.TowerLevelElf, 1);
    EXPECT_EQ(statistic.RaceElfPoint, 4) << "race points take the last";
    EXPECT_EQ(statistic.Summon10, 0);
    EXPECT_EQ(statistic.VipExp, -3);
    statistic.Sync({{"stage_3", 210},
                    {"towerLevelElf", 200'000},
                    {"towerLevel_2", 7},
                    {"ladderPoint_5", -20},
                    {"summon10", -3},
                    {"rank", 5}});
    EXPECT_EQ(statistic.Stage, 210);
    EXPECT_EQ(statistic.TowerLevelElf, 99'999);
    EXPECT_EQ(statistic.TowerLevel, 7);
    EXPECT_EQ(statistic.LadderPoint, -20);
    EXPECT_EQ(statistic.Summon10, -3);
    EXPECT_EQ(statistic.Rank, 0) << "nobody keeps it";
    statistic.Sync({{"stage", 50}});
    EXPECT_EQ(statistic.Stage, 101);
}

TEST(Statistics, AreThoseOfABeginnerWhereTheyAreMissing) {
    const Map<Text, int> known = {{"avatar", 0}};
    const std::pair<const char*, int> cases[] = {{"avatar", 0},
                                                 {"level", 1},
                                                 {"stage_4", 101},
                                                 {"towerLevelElf", 1},
                                                 {"frame", 0},
                                                 {"ladderPoint_7", 1000},
                                                 {"tournamentPoint", 247},
                                                 {"server", 0},
                                                 {"vipLevel", 0}};
    for (const auto& [name, value] : cases)
        EXPECT_EQ(PFStatistic::GetValueFromStatisticValue(known, name), value) << name;
}

TEST(Statistics, SayWhichVipRewardsWait) {
    MyStatistic statistic;
    const auto waits = [&](int level, int claimed) {
        statistic.VipLevel = level;
        statistic.VipReward = claimed;
        return statistic.HasClaimableVipReward();
    };
    EXPECT_FALSE(waits(0, 0));
    EXPECT_FALSE(waits(3, 14));
    EXPECT_TRUE(waits(3, 10));
    EXPECT_FALSE(waits(40, -2)) << "there are bits for 31 levels";
}

// The same class describes other players, whose numbers must not be reported.
TEST(Numbers, OnlyThePlayersOwnGoToTheAnalytics) {
    Object listener;
    std::vector<std::string> told;
    AnalyticsServices::AppsFlyer.Add(Ref(&listener), [&](std::string_view event, const auto& details) {
        told.push_back(std::string(event) + " " + details.Get("level"));
    });
    AnalyticsServices::FirebaseProperty.Add(Ref(&listener),
                                            [&](std::string_view property, const Text& value) {
                                                if (property == "current_gold")
                                                    told.push_back("gold " + value);
                                            });
    auto me = std::make_shared<ClientDataPlayer>("me"),
         friendly = std::make_shared<ClientDataPlayer>("friend");
    SetPlayerMe(me);
    friendly->Sync({.Currency = {{"GO", 9}}, .Statistic = {{"level", 90}}});
    me->Sync({.Currency = {{"XX", 1}, {"GO", 5}}, .Statistic = {{"level", 1}}});
    EXPECT_EQ(told, (std::vector<std::string>{"gold 5", "level_up 1"}));
    EXPECT_EQ(friendly->Statistic.Level, 90);
}

TEST(ItemData, RefusesWhatMakesNoSense) {
    ItemInstance item;
    EXPECT_TRUE(PFGear::CanStackMe(item));
    PFHero::SetLevel(item, 0);
    PFHero::SetSignature(item, -2);
    PFGear::SetStar(item, -1);
    PFHeroTrial::SetGearInfo(item, "");
    EXPECT_TRUE(item.CustomData.empty());
    PFHero::SetLevel(item, 1);
    PFHero::SetSignature(item, -1);
    PFGear::SetRaceBonus(item, ERace::Elf);
    EXPECT_EQ(item.CustomData, (Map<Text, Text>{{"lv", "1"}, {"sig", "-1"}, {"race", "32"}}));
    EXPECT_FALSE(PFGear::CanStackMe(item));
    PFCustomItem::SetItem(item, "ELIXIR", 4);
    EXPECT_EQ(PFCustomItem::GetItem(item), (Map<Text, int>{{"ELIXIR", 4}}));
}

TEST(PlayerDocuments, ComeInSets) {
    using Flag = PFPlayerDataFlag;
    EXPECT_TRUE(Flag::ConvertToUserDataNames(1 << 20).empty());
    EXPECT_EQ(Flag::ConvertToUserDataNames(Flag::ADS | Flag::ACCOUNT | Flag::EQUIPPED_GEAR),
              (List<Text>{"Account", "Equipped_Gear", "Ads"}));
    EXPECT_EQ(Flag::GROUP_ALL, 1048543);
    EXPECT_FALSE(Flag::IsContainsReadOnlyData(Flag::VERSION | Flag::ACCOUNT));
    EXPECT_TRUE(Flag::IsContainsReadOnlyData(Flag::ACTIVITY));
}

}  // namespace
}  // namespace talvenor
