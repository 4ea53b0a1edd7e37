#include <gtest/gtest.h>

#include "engine/describe/Json.h"
#include "engine/time/Clock.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/pvp/GrandTournament.h"

namespace talvenor {
namespace {

/// The day after the bets on the quarter-finals opened.
struct GrandTournament : testing::Test {
    GrandTournament() { Clock::SetUtcNow(DateTime::Of(2024, 5, 10)); }
    ~GrandTournament() override { Clock::SetUtcNow({}); }
    TitleGrandTournament region = *FromJson<TitleGrandTournament>(
        R"({"s":4,"p":1,"st":5,"ts":"2024-05-10T00:00:00Z","t1":"2024-05-10T00:00:00Z",
            "tb2":"2024-05-09T00:00:00Z","tb3":"2024-05-20T00:00:00Z","tb4":"2024-05-30T00:00:00Z",
            "g1":{"3":{"m":[null,{"b":7,"r":-1},{"b":8,"r":1}]},"4":null},
            "g2":[{"b":1,"p1":"a"},{"b":2}],"b2":{"1":[],"2":[],"3":[]}})");
};

TEST_F(GrandTournament, KnowsItsMatches) {
    EXPECT_EQ(region.GetGroupIdByMatch(8), 3);
    EXPECT_EQ(region.GetGroupIdByMatch(9), -1);
    EXPECT_TRUE(region.GetGroupStageByMatch(8));
    EXPECT_FALSE(region.GetGroupStageByMatch(9));
    EXPECT_EQ(region.GetListMatchInfoByPhase().size(), 2u);
    EXPECT_EQ(region.GetMatchInfoByPhaseMatch(1, 1)->player1, "a");
    EXPECT_FALSE(region.GetMatchInfoByPhaseMatch(0, 7));
    EXPECT_TRUE(region.IsMatchFinished(0, 3, 8));
    EXPECT_FALSE(region.IsMatchFinished(0, 3, 7));
    EXPECT_FALSE(region.IsMatchFinished(0, 5, 7));
    EXPECT_TRUE(region.IsMatchFinished(1, 0, 3)) << "its logs are there";
    EXPECT_FALSE(region.IsMatchFinished(2, 0, 1));
}

TEST_F(GrandTournament, KnowsItsPhases) {
    EXPECT_TRUE(region.IsStartingTournament());
    EXPECT_FALSE(region.IsEndSeason());
    EXPECT_EQ(region.GetDateTimeStartByPhase(0), DateTime()) << "nobody bets on the groups";
    EXPECT_TRUE(region.IsFinishedPhase(0));
    Clock::SetUtcNow(DateTime::Of(2024, 5, 8));
    EXPECT_FALSE(region.IsFinishedPhase(0)) << "a match is still to be fought";
    region.listMatchGroupStage.Get(3)->Find(7)->result = BattleResult::WIN;
    EXPECT_TRUE(region.IsFinishedPhase(0));
    EXPECT_FALSE(region.IsFinishedPhase(1));
    region.listBattleLogsQuarterFinals[4] = kEmpty;
    EXPECT_TRUE(region.IsFinishedPhase(1));
    EXPECT_FALSE(region.IsFinishedPhase(3));
    EXPECT_FALSE(region.IsFinishedPhase(4));

    const TitleGrandTournament none;
    EXPECT_TRUE(none.IsEndSeason());
    EXPECT_FALSE(none.IsStartingTournament());
    EXPECT_TRUE(none.IsFinishedPhase(2));
    EXPECT_FALSE(none.IsFinishedPhase(3));
}

}  // namespace
}  // namespace talvenor
