#include <gmock/gmock.h>

#include "AtTheScreen.h"
#include "data/Me.h"
#include "engine/text/Format.h"
#include "platform/AnalyticsServices.h"

namespace talvenor::backend {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::StartsWith;

/// Collects what goes to AppsFlyer: events with details, and before the menu all events.
struct AnalyticsTest : AtTheScreenTest {
    AnalyticsTest() {
        AnalyticsServices::AppsFlyer.Add(Ref(&listener), [this](std::string_view event, const auto& details) {
            std::string line(event);
            for (const auto& [name, value] : details) line += " " + name + "=" + value;
            told.push_back(line);
        });
    }
    /// Returns the events since the last call that are about the campaign and what it has earned.
    std::vector<std::string> OfTheCampaign() {
        std::vector<std::string> found;
        for (const std::string& line : std::exchange(told, {}))
            if (line.starts_with("campaign") || line.find("campaign_completed") != line.npos)
                found.push_back(line);
        return found;
    }
    void EndWith(BattleResult result) {
        Fight();
        GameManager::instance->ChangeGamePhase(GamePhase::END, result);
        ASSERT_TRUE(Wait([&] { return Result(); }));
        Tap(&Result()->txtResult->Owner());
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    }

    Object listener;
    std::vector<std::string> told;
};

TEST_F(AnalyticsTest, FromTheLoginToTheThirdDefeat) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Loop::Run(5);
    EXPECT_THAT(told, IsSupersetOf({"load_startup_scene_success", "load_login_scene_success", "dlc_download",
                                    "start_login_playfab", "login_playfab_success",
                                    "complete_registation type=IOS_DEVICE", "connect_api_success", "login"}));
    EXPECT_THAT(told, Not(Contains(StartsWith("store_open")))) << "the player has only seen the first page";
    told.clear();

    EndWith(BattleResult::LOSE);
    EXPECT_THAT(OfTheCampaign(),
                ElementsAre("campaign_start stage_id=101 retry=0", "campaign_first_lose stage_id=101",
                            AllOf(StartsWith("campaign_end stage_id=101 result=lose retry=1 top_"),
                                  HasSubstr("top_damage_deal=hero_"), HasSubstr(" hero_1="))));
    EndWith(BattleResult::LOSE);
    EXPECT_THAT(OfTheCampaign(),
                ElementsAre("campaign_start stage_id=101 retry=1", "campaign_double_lose_streak stage_id=101",
                            StartsWith("campaign_end stage_id=101 result=lose retry=2")));
    EndWith(BattleResult::WIN);
    EXPECT_THAT(OfTheCampaign(),
                ElementsAre("campaign_start stage_id=101 retry=2", StartsWith("earn_gold value="),
                            StartsWith("earn_hero_exp value="),
                            StartsWith("campaign_end stage_id=101 result=win retry=2")));
    EXPECT_EQ(Preferences::GetInt("retryCampaign"), 0);
}

/// When the answer comes, the player is already at the next floor.
TEST_F(AnalyticsTest, ATowerFightReportsItsOwnFloor) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    PopupSetupTeam::Open({.gameMode = GameMode::TOWER});
    Loop::Run(0.3);
    TeamSetup()->OnClickedBattle();
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    GameManager::instance->ChangeGamePhase(GamePhase::END, BattleResult::WIN);
    ASSERT_TRUE(Wait([&] { return Result(); }));
    EXPECT_EQ(Me().Statistic.TowerLevel, 2);
    EXPECT_THAT(told, Contains(StartsWith("tower_end level_index=1 result=win")));
}

}  // namespace talvenor::backend
