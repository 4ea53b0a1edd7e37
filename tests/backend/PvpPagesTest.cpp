#include "GrandTournamentSeason.h"
#include "PagesTest.h"
#include "battle/GameManager.h"
#include "battle/flow/TeamBattles.h"
#include "engine/core/Messages.h"
#include "engine/time/Clock.h"
#include "engine/ui/Toggle.h"
#include "items/ItemGrid.h"
#include "items/PopupReward.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/GiftPack.h"
#include "model/pvp/PvpRules.h"
#include "pvp/PopupGrandTournament.h"
#include "pvp/PopupLeaderboard.h"
#include "pvp/PopupTournament.h"
#include "pvp/PvpSignals.h"
#include "pvp/UIGrandTournamentMatchComp.h"
#include "pvp/UIGrandTournamentPlayerComp.h"
#include "pvp/UIGrandTournamentWagerRecord.h"
#include "pvp/UIProgressionComp.h"
#include "pvp/UITournamentBattleRecord.h"
#include "pvp/UITournamentFormation.h"
#include "pvp/UITournamentPlayerComp.h"
#include "social/UILeaderboardComp.h"

namespace talvenor::backend {
namespace {

/// Tournaments and boards, among players with the heroes and the progress of the player at the screen.
struct PvpPagesTest : PagesTest {
    Text MakeOther(const std::string& name, const char* statistic, int value) {
        StoredPlayer& other = backend->Game().Players().Create("test", name);
        backend->Game().Change(other, [&] {
            other.displayName = name;
            other.items = Mine().items;
            other.sections = Mine().sections;
            other.statistics = Mine().statistics;
            other.statistics[statistic] = value;
        });
        return other.id;
    }
    /// Enters the tournament, with a hero or more for each of the three teams.
    PopupTournament& EnterTournament() {
        Change([](StoredPlayer& player) {
            player.statistics["stage"] = 2001;
            for (const char* hero : {"hero_Ares", "hero_Odin", "hero_Fellow"}) player.AddItem(hero);
        });
        auto& page = Open<PopupTournament>(UIDialogName::PopupTournament);
        EXPECT_TRUE(Wait([&] { return Me().Statistic.TournamentPoint == TournamentRules::kLowest; }));
        MeetNewHeroes();
        return page;
    }
};

TEST_F(PvpPagesTest, AWonMatchOfTheTournamentSwapsThePlaces) {
    constexpr int kOwn = TournamentRules::kLowest;
    PopupTournament& page = EnterTournament();
    const Text ann = MakeOther("Ann", "tournamentPoint", kOwn + 2);
    MakeOther("Borin", "tournamentPoint", kOwn + 1);
    MakeOther("Cid", "tournamentPoint", kOwn + 3);
    MakeOther("Dora", "tournamentPoint", kOwn + 4);
    ASSERT_TRUE(Wait([&] { return NamesOn<UITournamentPlayerComp>(page.content) == "Cid Ann Borin "; }))
        << NamesOn<UITournamentPlayerComp>(page.content);
    auto& row = *page.content->Child(1)->Get<UITournamentPlayerComp>();
    EXPECT_EQ(row.txtGladiatorCoin->GetText(), "+" + std::to_string(kOwn + 2) + "/h");
    row.btnFight->Click();
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    EXPECT_EQ(GameManager::instance->setup.opponentId, ann);
    Loop::Run(0.5);
    for (int team = 1; team < TournamentRules::kTeams; ++team) Tap(&TeamSetup()->btnNextTeam->Owner());
    Loop::Run(1);  // the second half of a double tap would be ignored
    Tap(&TeamSetup()->btnFight->Owner());
    for (int round = 0; round < TournamentRules::kTeams; ++round) {
        ASSERT_TRUE(Wait([&] {
            return GameManager::instance->IsBattlePhase() &&
                   GameManager::instance->teamBattles->battleTeam == round;
        })) << round;
        GameManager::instance->Decide(BattleResult::WIN);
    }
    ASSERT_TRUE(Wait([&] { return Result() && Result()->state == DialogState::Shown; }));
    EXPECT_TRUE(Result()->IsWon());
    EXPECT_EQ(Me().Statistic.TournamentPoint, kOwn + 2);
    EXPECT_EQ(backend->Game().Players().Find(ann)->Statistic("tournamentPoint"), kOwn);

    Tap(&Result()->txtResult->Owner());
    ASSERT_TRUE(Wait([&] { return Front<PopupTournament>(); }));
    EXPECT_EQ(page.txtGladiatorCoinPerHour->GetText(), std::to_string(kOwn + 2) + "/h");
    EXPECT_TRUE(Wait([&] {
        return NamesOn<UITournamentPlayerComp>(page.content).find("Borin") == std::string::npos;
    })) << "he is behind now";
    page.ToggleBattleLog->SetOn(true);
    EXPECT_FALSE(page.content->IsActive());
    ASSERT_EQ(NamesOn<UITournamentPlayerComp>(page.battleLogComp), "Ann ");
    auto& log = *page.battleLogComp->Child(0)->Get<UITournamentPlayerComp>();
    EXPECT_TRUE(log.txtTime->GetText().starts_with(Translate("UI_VICTORY"))) << log.txtTime->GetText();
    EXPECT_FALSE(log.btnFight->Owner().IsActive());
    log.btnBattleRecord->Click();
    ASSERT_TRUE(page.battleRecord->Owner().IsShown());
    EXPECT_EQ(page.battleRecord->txt_result->GetText(), "3:0");
    page.OnClosePanels();
    EXPECT_FALSE(page.battleRecord->Owner().IsShown());
}

TEST_F(PvpPagesTest, TeamsThatDefendAreSavedInTheirNewOrder) {
    PopupTournament& page = EnterTournament();
    const auto saved = [&] {
        return Mine().Section<TournamentFormation>(SyncEntityName::TOURNAMENT_FORMATION);
    };
    const TournamentFormation before = saved();
    ASSERT_EQ(before.defTeam.Count(), 3);
    page.ToggleDefense->SetOn(true);
    UITournamentFormation& teams = *page.uiDefenseTeam;
    for (const bool isConfirmed : {false, true}) {
        teams.btnAdjustOrder->Click();
        EXPECT_TRUE(teams.order->IsShown());
        Messages::Send(MessageType::OnTournamentDefOrderChange, 0, 2);
        (isConfirmed ? teams.btnConfirm : teams.btnCancel)->Click();
        ASSERT_TRUE(Wait([&] { return teams.content->IsShown() && !teams.order->IsShown(); }));
        EXPECT_EQ(saved().defTeam[0], before.defTeam[isConfirmed ? 2 : 0]);
        EXPECT_EQ(saved().defTeam[2], before.defTeam[isConfirmed ? 0 : 2]);
    }
    EXPECT_EQ(saved().defTeam[1], before.defTeam[1]);
    EXPECT_EQ(saved().atkTeam, before.atkTeam);
}

TEST_F(PvpPagesTest, EachBoardShowsTheBestFirstAndThePlayersPlace) {
    const struct {
        LeaderboardType type;
        const char* statistic;
        int best, own, last;
        const char* shown;
    } cases[] = {{LeaderboardType::ARENA, "ladderPoint", 1200, 1100, 1000, "1100"},
                 {LeaderboardType::CAMPAIGN, "stage", 1510, 1505, 1501, "15-5"},
                 {LeaderboardType::TOWER, "towerLevel", 30, 20, 10, "20"}};
    for (const auto& one : cases) {
        Change([&](StoredPlayer& player) {
            player.displayName = "Me";
            player.statistics[one.statistic] = one.own;
        });
        const std::string best = "Ann" + std::string(one.shown), last = "Borin" + std::string(one.shown);
        MakeOther(last, one.statistic, one.last);
        MakeOther(best, one.statistic, one.best);
        OpenDialog<PopupLeaderboard>({one.type, PopupLeaderboard::Source::Others});
        ASSERT_TRUE(Wait([&] { return Front<PopupLeaderboard>(); }));
        auto& board = *Front<PopupLeaderboard>();
        const auto names = [&] { return NamesOn<UILeaderboardComp>(board.content_list); };
        ASSERT_TRUE(Wait([&] { return !names().empty(); })) << one.statistic;
        EXPECT_TRUE(names().starts_with(best + " Me " + last)) << names();
        EXPECT_EQ(board.me->txt_idx->GetText(), "2") << one.statistic;
        EXPECT_EQ(board.me->txt_progress->GetText(), one.shown);
        EXPECT_EQ(board.content_list->Child(1)->Get<UILeaderboardComp>()->txt_progress->GetText(), one.shown);
        UIManager::Instance().HideDialog(UIDialogName::PopupLeaderboard);
        Loop::Run(0.5);
    }
}

TEST_F(PvpPagesTest, AMilestoneOfTheHallOfFameIsPaidOnce) {
    Change([](StoredPlayer& player) { player.statistics["stage"] = 805; });
    OpenDialog<PopupLeaderboard>({LeaderboardType::CAMPAIGN, PopupLeaderboard::Source::HOF});
    ASSERT_TRUE(Wait([&] { return Front<PopupLeaderboard>(); }));
    auto& board = *Front<PopupLeaderboard>();
    ASSERT_TRUE(Wait([&] { return board.content_list->ChildCount() > 0 && board.notiObject->IsActive(); }));
    board.ToggleReward->SetOn(true);
    Loop::Run(0.1);
    const auto open = [&] {
        std::vector<Ref<UIProgressionComp>> rows =
            board.leaderboardProgress->GetAllInChildren<UIProgressionComp>();
        std::erase_if(rows, [](const auto& row) { return !row->btn_collect->IsInteractable(); });
        return rows;
    };
    const size_t reached = open().size();
    ASSERT_GT(reached, 0u);
    EXPECT_LT(reached, board.leaderboardProgress->GetAllInChildren<UIProgressionComp>().size());
    for (size_t left = reached; left > 0; --left) {
        const auto row = open()[0];
        const int gems = Me().Currency.Gem + row->itemGrid->giftPack()->GetPrimitiveInt("GE");
        TapTwice(row->btn_collect);
        ASSERT_TRUE(Wait([&] { return open().size() == left - 1; }));
        EXPECT_EQ(Me().Currency.Gem, gems);
    }
    EXPECT_FALSE(board.notiObject->IsActive());
    board.CloseDialog();
    Loop::Run(0.5);
    OpenDialog<PopupLeaderboard>({LeaderboardType::CAMPAIGN, PopupLeaderboard::Source::HOF});
    Loop::Run(0.5);
    board.ToggleReward->SetOn(true);
    EXPECT_TRUE(open().empty());
}

TEST_F(PvpPagesTest, ABetIsPaidOnceAndMayChangeSides) {
    const DateTime start = DateTime::Of(2030, 5, 7);
    Clock::SetUtcNow(start.AddSeconds(9 * 3600));
    Change([](StoredPlayer& player) {
        player.statistics["stage"] = 3001;
        player.currencies["GO"] = 10'000'000;
    });
    for (int i = 0; i < GrandTournamentSeason::kPlayers; ++i) {
        StoredPlayer& player = backend->Game().Players().Create("test", std::to_string(i));
        player.displayName = "P" + std::to_string(i);
        player.statistics["tournamentPoint"] = 400 - i;
        player.statistics["powerGrandTournament"] = 100'000 - 500 * i;
    }
    GrandTournamentSeason::Now(backend->Game().Players());
    Clock::SetUtcNow(start.AddDays(7).AddSeconds(9 * 3600));
    Change([](StoredPlayer&) {});
    auto& page = Open<PopupGrandTournament>(UIDialogName::PopupGrandTournament);
    ASSERT_TRUE(Wait([&] { return page.notiWager->IsActive(); }));
    page.ToggleWager->SetOn(true);
    UIGrandTournamentWagerRecord& bets = *page.uiWagerRecord;
    ASSERT_TRUE(bets.uiBattleWager->IsShown());
    EXPECT_TRUE(bets.btnBet1->Owner().IsActive() && bets.btnBet2->Owner().IsActive());
    const int gold = Me().Currency.Gold;
    bets.btnBet2->Click();
    Answer(2);
    Loop::Run(0.3);
    EXPECT_EQ(Me().Currency.Gold, gold);
    bets.btnBet2->Click();
    Answer(1);
    ASSERT_TRUE(Wait([&] { return bets.player2->imgBacked->IsActive(); }));
    const int stake = gold - Me().Currency.Gold;
    EXPECT_EQ(stake, GrandTournamentBetInfo::StakeAt(3001));
    EXPECT_FALSE(bets.player1->imgBacked->IsActive() || bets.btnBet2->Owner().IsActive());
    EXPECT_EQ(bets.btnBet1->Owner().Get<Label>()->GetText(), Translate("UI_CHANGE_BET"));
    bets.btnBet1->Click();
    ASSERT_TRUE(Wait([&] { return bets.player1->imgBacked->IsActive(); })) << "without a question";
    EXPECT_EQ(Me().Currency.Gold, gold - stake);
    const auto records = bets.recordContent->GetAllInChildren<UIGrandTournamentMatchComp>();
    ASSERT_EQ(records.size(), 1u);
    EXPECT_EQ(records[0]->p1->TextDisplayName->GetText(), bets.player1->TextDisplayName->GetText());
    EXPECT_TRUE(records[0]->p1->imgBacked->IsActive());
}

}  // namespace
}  // namespace talvenor::backend
