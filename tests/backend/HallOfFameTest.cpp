#include "OwnItemsTest.h"
#include "PublishedBoards.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/ui/Toggle.h"
#include "pvp/PopupHallOfFame.h"
#include "pvp/PopupLeaderboard.h"
#include "pvp/UIProgressionComp.h"
#include "ui/widgets/AvatarSlotComp.h"

namespace talvenor::backend {

struct HallOfFameTest : OwnItemsTest {};

TEST_F(HallOfFameTest, ShowsWhoLeadsNow) {
    Change([](StoredPlayer& player) {
        player.displayName = "Ann";
        player.statistics["stage"] = 3015;
    });
    const auto& dialog = Open<PopupHallOfFame>(UIDialogName::PopupHallOfFame);
    auto& campaign = *dialog.content->Child(0)->Get<UIHallOfFameComp>();
    EXPECT_TRUE(Wait([&] { return campaign.txt_progress->GetText().ends_with("30-15"); }));
    EXPECT_EQ(campaign.txt_name->GetText(), "Ann");
    EXPECT_TRUE(campaign.avatar->Owner().IsShown());

    Loop::Run(0.3);
    campaign.OnClick();
    ASSERT_TRUE(Wait([&] { return Front<PopupLeaderboard>(); }));
    auto& board = *Front<PopupLeaderboard>();
    PFDataManager& known = PFDataManager::Instance();
    known.hallOfFameAchivements = kEmpty;  // as if this list arrived later than the leaderboard
    ASSERT_TRUE(Wait([&] { return !known.GetLeaderboardCache(LeaderboardType::CAMPAIGN).empty(); }));
    board.ToggleReward->SetOn(true);
    known.InitHallOfFame();
    const auto isNamed = [&] {
        return board.leaderboardProgress->Child(0)->Get<UIProgressionComp>()->txt_name->IsEnabledAndShown();
    };
    EXPECT_TRUE(Wait(isNamed)) << "who was the first to come so far";
    EXPECT_FALSE(board.leaderboardProgress->GetInChildren<UIProgressionComp>()->pnl_unknown->IsActive());
}

TEST_F(HallOfFameTest, KeepsWhoWasTheFirst) {
    PlayerStore& players = backend->Game().Players();
    StoredPlayer& rival = players.Create("test", "rival");
    rival.session.Map::operator[]("house") = 1;  // a computer player
    Change([](StoredPlayer& player) { player.statistics["stage"] = 3015; });
    const int server = Me().Statistic.Server;
    rival.statistics["server"] = server;
    const std::string before = PublishedBoards::HallOfFame(server, players);
    EXPECT_NE(before.find(std::string(Me().PlayerId)), std::string::npos);
    rival.statistics["stage"] = 3015;
    EXPECT_EQ(PublishedBoards::HallOfFame(server, players), before);
}

}  // namespace talvenor::backend
