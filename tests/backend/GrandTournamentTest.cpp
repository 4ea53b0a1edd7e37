#include <set>

#include "GrandTournamentSeason.h"
#include "OwnItemsTest.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/social/GiftMails.h"
#include "pvp/PopupGrandTournament.h"
#include "pvp/UIGrandTournamentPlayerComp.h"
#include "pvp/UIGrandTournamentWagerRecord.h"

namespace talvenor::backend {
namespace {

struct GrandTournamentTest : BackendTest {
    const DateTime start = DateTime::Of(2030, 5, 7);
    std::optional<TestClient> client;

    GrandTournamentTest() {
        GoTo(0, 9);
        client.emplace(*this);
        EXPECT_EQ(client->Connect(), 0);
    }
    void GoTo(int day, int hour) { Clock::SetUtcNow(start.AddDays(day).AddSeconds(hour * 3600)); }
    void MakePlayers(int count) {
        for (int i = 0; i < count; ++i) {
            StoredPlayer& player = backend->Game().Players().Create("test", std::to_string(i));
            player.statistics["tournamentPoint"] = 400 - i;
            player.statistics["powerGrandTournament"] = 100'000 - 500 * i;
        }
    }
    GrandTournamentSeason Season() { return GrandTournamentSeason::Now(backend->Game().Players()); }
    StoredPlayer& Kept() { return *backend->Game().Players().Find(client->id); }
};

TEST_F(GrandTournamentTest, AWholeSeasonComesToItsChampion) {
    MakePlayers(GrandTournamentSeason::kPlayers - 1);
    EXPECT_EQ(Season().state->season, 0) << "one is missing";
    MakePlayers(GrandTournamentSeason::kPlayers);
    const auto countDecided = [&] {
        int count = 0;
        const auto now = Season().state;
        for (const auto& [number, group] : now->listMatchGroupStage)
            for (const auto& match : group->matchGroupStage) count += match->IsFinished();
        return count;
    };
    EXPECT_EQ(countDecided(), 0);
    GoTo(0, 12);
    EXPECT_EQ(countDecided(), 32);
    GoTo(6, 12);
    EXPECT_EQ(countDecided(), 224);

    const auto state = Season().state;
    EXPECT_EQ(state->phase, 1);
    for (const auto& [number, group] : state->listMatchGroupStage) {
        std::set<std::pair<Text, Text>> pairs;
        int points = 0;
        for (const auto& match : group->matchGroupStage)
            pairs.insert(std::minmax(match->player1, match->player2));
        for (const auto& [player, won] : group->listPlayers) points += won;
        EXPECT_EQ(pairs.size(), 28u) << "each meets all others once";
        EXPECT_EQ(points, 28);
    }

    GoTo(12, 12);
    const auto ended = Season().state;
    EXPECT_TRUE(ended->IsEndSeason());
    EXPECT_FALSE(ended->champion.empty());
    ASSERT_EQ(ended->matchFinalRound.Count(), 1);
    GoTo(14, 0);
    const auto next = Season().state;
    EXPECT_EQ(next->season, 2);
    EXPECT_EQ(next->phase, 0);
    ASSERT_EQ(next->listPlayersHallOfFameLastSeason.Count(), 8);
    EXPECT_EQ(next->listPlayersHallOfFameLastSeason[0]->playfabId, ended->champion);
    StoredPlayer& champion = *backend->Game().Players().Find(ended->champion);
    champion.statistics["powerGrandTournament"] = 1;
    GoTo(28, 0);
    EXPECT_EQ(Season().ResultOf(1, 3, 0), ended->matchFinalRound[0]->result)
        << "for bets of those who are away";
    champion.statistics["server"] = 1;
    backend->Game().Change(champion, [] {});
    EXPECT_TRUE(champion.FindItem("FRAME_CHAMPION"));
    EXPECT_FALSE(champion.FindItem("FRAME_FINALIST"));
    EXPECT_NE(champion.documents.Get(PFPlayerDataKey::INBOX).find("UI_MAIL_GRAND_TOURNAMENT_TEXT"),
              Text::npos);
    GoTo(14 * 5 + 3, 0);
    EXPECT_EQ(Season().state->timeStartSeason, start.AddDays(14 * 5)) << "nobody has looked for weeks";
}

TEST_F(GrandTournamentTest, AfterAClockThatWasAheadItGoesOnFromWhereItHasGot) {
    MakePlayers(GrandTournamentSeason::kPlayers);
    Season();
    const auto setRight = [&](int ahead) {
        GoTo(ahead, 13);
        Season();
        GoTo(0, 9);
        return *Season().state;
    };
    EXPECT_EQ(setRight(365).season, 2);
    EXPECT_EQ(setRight(9).phase, 2) << "the quarter-finals are over";
    GoTo(2, 12);
    EXPECT_EQ(Season().state->phase, 3) << "and the next round is in time";
    GoTo(6, 0);
    EXPECT_EQ(Season().state->season, 3);
}

TEST_F(GrandTournamentTest, TeamsCannotChangeWhileLocked) {
    const SetupTournamentRequest teams{
        .team = {{{0, client->Hero("hero_Kha")}}}, .setupDefend = true, .isGrandTournament = true};
    constexpr int kLocked = Error::GRAND_TOURNAMENT_TIME_BET_INVALID;
    EXPECT_EQ(client->ErrorOf(teams), kLocked) << "there is none";
    MakePlayers(GrandTournamentSeason::kPlayers);
    for (const auto& [day, hour, error] : {std::tuple{0, 11, 0},
                                           {0, 12, kLocked},
                                           {1, 0, 0},
                                           {6, 13, 0},
                                           {8, 10, 0},
                                           {8, 11, kLocked},
                                           {8, 12, 0},
                                           {12, 12, kLocked}}) {
        GoTo(day, hour);
        EXPECT_EQ(client->ErrorOf(teams), error) << day << ", " << hour;
    }
}

TEST_F(GrandTournamentTest, TeamsCountAsTheyAreOnTheDayOfTheFight) {
    MakePlayers(GrandTournamentSeason::kPlayers);
    const Text id = Season().players.back()->playfabId;  // the weakest
    StoredPlayer& player = *backend->Game().Players().Find(id);
    player.statistics["powerGrandTournament"] = 2'000'000'000;
    player.displayName = "Somebody Else";
    EXPECT_EQ(Season().CardOf(id)->displayName, "Somebody Else");
    GoTo(6, 12);
    const auto now = Season().state;
    int won = 0;
    for (const auto& [number, group] : now->listMatchGroupStage) won += group->listPlayers.Get(id);
    EXPECT_EQ(won, 7) << "he has grown since the season began";
}

TEST_F(GrandTournamentTest, ABetIsPaidOnceAndOnlyForTheWinner) {
    MakePlayers(GrandTournamentSeason::kPlayers);
    Season();
    client->Change([](StoredPlayer& player) { player.statistics["stage"] = 3001; });
    GrandTournamentBetRequest bet{.region = 1, .match = 2, .phase = 1, .idx = 0};
    EXPECT_EQ(client->ErrorOf(bet), Error::GRAND_TOURNAMENT_MATCH_NOT_FOUND);
    const auto bets = [&] { return Kept().Section<GrandTournamentBetMode>().listBetRecord; };
    EXPECT_TRUE(bets().empty());
    GoTo(7, 9);
    EXPECT_EQ(client->ErrorOf(HelloRequest{}), 0);
    client->Change([](StoredPlayer& player) { player.currencies["GO"] = 0; });
    ASSERT_EQ(bets().Count(), 1) << "a match is offered, and costs nothing yet";
    EXPECT_FALSE(bets()[0]->IsPlaced());
    EXPECT_EQ(client->ErrorOf(bet), Error::NOT_ENOUGH_GOLD);
    client->Change([](StoredPlayer& player) { player.currencies["GO"] = 10'000'000; });
    EXPECT_EQ(client->ErrorOf(bet), 0);
    const int gold = Kept().currencies.Get("GO");
    EXPECT_LT(gold, 10'000'000);
    bet.idx = 1;
    EXPECT_EQ(client->ErrorOf(bet), 0);
    EXPECT_EQ(Kept().currencies.Get("GO"), gold) << "to change it is free";
    bet.match = 1;
    EXPECT_EQ(client->ErrorOf(bet), Error::GRAND_TOURNAMENT_BET_ALREADY);
    GoTo(7, 12);
    EXPECT_EQ(client->ErrorOf(HelloRequest{}), 0);
    EXPECT_EQ(bets().Count(), 1) << "nothing more is offered";

    GoTo(8, 12);
    bet.match = 2;
    EXPECT_EQ(client->ErrorOf(bet), Error::GRAND_TOURNAMENT_TIME_BET_INVALID);
    GoTo(9, 12);
    EXPECT_EQ(client->ErrorOf(HelloRequest{}), 0);
    const auto mails = Kept().Section<UndefinedMails>().Mails;
    const auto paid =
        std::ranges::count_if(mails, [](const auto& mail) { return mail->Name == "UI_MAIL_BET_WON"; });
    const bool isWon = Season().ResultOf(1, 1, 2) == BattleResult::LOSE;
    EXPECT_EQ(paid, isWon) << "the second was backed";
    const auto logs = Season().state->GetBattleLogByPhaseMatch(1, 2);
    EXPECT_GE(logs.Count(), 0);
}

TEST_F(GrandTournamentTest, NobodyBetsOnHisOwnOpponent) {
    MakePlayers(GrandTournamentSeason::kPlayers);
    client->Change([](StoredPlayer& player) {
        player.statistics["tournamentPoint"] = 500;
        player.statistics["powerGrandTournament"] = 2'000'000'000;
        player.currencies["GO"] = 10'000'000;
    });
    Season();
    GoTo(7, 9);
    const auto matches = Season().state->matchQuarterFinals;
    const auto own = std::ranges::find_if(matches, [&](const auto& match) {
        return match->player1 == client->id || match->player2 == client->id;
    });
    ASSERT_NE(own, matches.end());
    const int side = (*own)->player2 == client->id;
    const auto bet = [&](int idx) {
        return client->ErrorOf(
            GrandTournamentBetRequest{.region = 1, .match = (*own)->match, .phase = 1, .idx = idx});
    };
    EXPECT_EQ(bet(1 - side), Error::WRONG_REQUEST);
    EXPECT_EQ(bet(side), 0);
    EXPECT_EQ(bet(1 - side), Error::WRONG_REQUEST) << "nor changes to him";
}

struct BetReportTest : OwnItemsTest {};

TEST_F(BetReportTest, APlayerReadsOnceHowABetHasEnded) {
    const auto card = [](const char* name) {
        return std::make_shared<PFGrandTournamentTopPlayerInfo>(
            PFGrandTournamentTopPlayerInfo{.playfabId = name, .displayName = name});
    };
    Change([&](StoredPlayer& player) {
        player.SetSection(GrandTournamentBetMode{.listBetRecord = {std::make_shared<GrandTournamentBetInfo>(
                                                     GrandTournamentBetInfo{.season = 1,
                                                                            .match = 2,
                                                                            .phase = 1,
                                                                            .idx = 1,
                                                                            .costGold = 100,
                                                                            .result = BattleResult::LOSE,
                                                                            .p1 = card("Ann"),
                                                                            .p2 = card("Borin")})}});
    });
    auto& page = Open<PopupGrandTournament>(UIDialogName::PopupGrandTournament);
    const UIGrandTournamentWagerReport& report = *page.uiWagerReport;
    ASSERT_TRUE(Wait([&] { return report.Owner().IsShown(); }));
    EXPECT_EQ(report.txtTitleStatus->GetText(), Translate("UI_WAGER_WIN"));
    EXPECT_EQ(report.playerComp->Shown().name, "Borin");
    EXPECT_EQ(report.txtCoinReward->GetText(), "+200");
    Loop::Run(0.5);
    Tap(Vector2(540, 60));  // beside the card
    EXPECT_FALSE(report.Owner().IsActive());
    page.CloseDialog();
    Loop::Run(0.5);
    OpenDialog(UIDialogName::PopupGrandTournament);
    ErrorOf(HelloRequest{});  // the server would have answered by now
    Loop::Run(0.5);
    EXPECT_FALSE(report.Owner().IsActive());
}

}  // namespace
}  // namespace talvenor::backend
