#include "ComputerPlayers.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleLogs.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigArena.h"
#include "model/config/ConfigVip.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/SavedTeams.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/pvp/PvpRewards.h"
#include "model/social/GiftMails.h"
#include "net/Relay.h"

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

/// Two players who meet on the ladders.
struct ArenaTest : BackendTest {
    std::optional<TestClient> one, other;

    ArenaTest() {
        Clock::SetUtcNow(DateTime::Of(2030, 5, 7, 12));
        one.emplace(*this, "one");
        other.emplace(*this, "other");
        for (auto* client : {&*one, &*other}) {
            EXPECT_EQ(client->Connect(), 0);
            EXPECT_EQ(client->ErrorOf(ArenaActiveRankRequest{}), 0);
            EXPECT_EQ(client->ErrorOf(TournamentActiveRequest{}), 0);
        }
    }
    StoredPlayer& Kept(const TestClient& client) { return *backend->Game().Players().Find(client.id); }
    int Attack(TestClient& from, const TestClient& to, int64_t avenges = 0) {
        return from.ErrorOf(
            ArenaBeginRequest{.opponentId = Kept(to).id, .isRevenge = avenges != 0, .battleId = avenges});
    }
    ArenaLog LogOf(const TestClient& client) { return Kept(client).Section<ArenaLog>(); }
};

TEST_F(ArenaTest, ANewPlayerHasTeamsForDefence) {
    EXPECT_EQ(one->ErrorOf(ArenaActiveRankRequest{}), Error::ARENA_ACTIVE_ALREADY);
    EXPECT_EQ(Kept(*one).Statistic("ladderPoint"), 1000);
    EXPECT_GT(Kept(*one).Statistic("powerArena"), 0);
    EXPECT_FALSE(Kept(*one).Section<ArenaFormation>().defFormation.empty());
    EXPECT_EQ(Kept(*one).Section<TournamentFormation>(Entity::TOURNAMENT_FORMATION).defTeam.Count(), 3);
}

TEST_F(ArenaTest, TheAttackedOneSeesItAndTakesRevengeOnce) {
    ASSERT_EQ(Attack(*one, *other), 0);
    const auto answer = one->Ask(ArenaCompletedRequest{.result = BattleResult::WIN});
    EXPECT_EQ(answer.playerLPChanged, 15) << "between equals";
    EXPECT_EQ(answer.opponentNewLP, 985);
    EXPECT_EQ(one->Ask(ArenaCompletedRequest{.result = BattleResult::WIN}).playerNewLP, 1015) << "once";
    EXPECT_EQ(one->ErrorOf(ArenaCompletedRequest{.result = BattleResult::LOSE}), Error::ARENA_END_INVALID);

    ASSERT_EQ(LogOf(*other).battleLog.Count(), 1);
    const PFBattleLogInfo lost = *LogOf(*other).battleLog[0];
    EXPECT_FALSE(lost.isPlayerWin);
    EXPECT_EQ(lost.pointChanged, -15);
    EXPECT_EQ(lost.battleId, answer.battleId);
    EXPECT_EQ(Attack(*one, *other, answer.battleId), Error::ARENA_OPPONENT_ID_INVALID) << "it was won";
    EXPECT_EQ(Attack(*other, *one, lost.battleId), 0);
    EXPECT_GT(other->Ask(ArenaCompletedRequest{.result = BattleResult::WIN}).playerLPChanged, 15)
        << "against somebody higher";
    EXPECT_EQ(Attack(*other, *one, lost.battleId), Error::ARENA_REVENGED_ALREADY);
}

TEST_F(ArenaTest, APlayerWhoClosesTheGameHasLost) {
    const auto points = [&] { return Kept(*one).Statistic("ladderPoint"); };
    ASSERT_EQ(Attack(*one, *other), 0);
    EXPECT_EQ(points(), 985);
    ASSERT_EQ(Attack(*one, *other), 0);
    EXPECT_LT(points(), 985);
    const int before = points();
    const auto answer = one->Ask(ArenaCompletedRequest{.result = BattleResult::LOSE});
    EXPECT_EQ(points(), before) << "a defeat counts once";
    EXPECT_LT(answer.playerLPChanged, 0);
}

TEST_F(ArenaTest, OnlyABattleThatThePlayerHasSeenCosts) {
    const auto state = [&] {
        StoredPlayer player = Kept(*one);
        player.statistics["status"] = 0;
        return ToJson(player);
    };
    const std::string before = state();
    const ArenaBeginRequest begin{.opponentId = Kept(*other).id};
    one->AskInVain(begin, [&] { one->connection.Stop(); });
    EXPECT_TRUE(Until([&] { return !Kept(*one).isOnline; }, [] {}));
    EXPECT_EQ(state(), before);

    // The client may be back before the server notices that the connection was lost.
    Relay line(backend->Game().Port());
    ASSERT_EQ(one->Connect({.serverId = 1}, line.Port()), 0);
    one->AskInVain(begin, [&] { line.isCut = true; });
    EXPECT_EQ(one->Connect(), 0);
    EXPECT_EQ(state(), before);

    EXPECT_EQ(one->ErrorOf(CampaignStageCompletedRequest{}), Error::CAMPAIGN_END_INVALID);
    EXPECT_EQ(state(), before) << "another battle that never began";
    EXPECT_GT(one->Ask(ArenaCompletedRequest{.result = BattleResult::WIN}).playerLPChanged, 0)
        << "he has seen it after all";
    EXPECT_EQ(Kept(*one).Section<ArenaReward>().freeArenaTicketUsed, 1);
}

TEST_F(ArenaTest, PointsAtStakeCountWhileTheFightGoesOn) {
    for (const bool closesGame : {false, true}) {
        one->Change([](StoredPlayer& player) { player.statistics["ladderPoint"] = 1010; });
        other->Change([](StoredPlayer& player) { player.statistics["ladderPoint"] = 1000; });
        ASSERT_EQ(Attack(*one, *other), 0);
        if (closesGame) one.emplace(*this, "one");
        const DateTime tomorrow = UtcTime::Tomorrow();
        Clock::SetUtcNow(tomorrow);
        EXPECT_EQ(closesGame ? one->Connect() : one->ErrorOf(HelloRequest{}), 0);
        int gems = 0;
        for (const auto& mail : Kept(*one).Section<UndefinedMails>().Mails)
            if (mail->PurchaseDate >= tomorrow) gems += mail->GetPrimitiveInt("GE");
        EXPECT_EQ(gems,
                  GameConfigManager::configArenaReward->GetConfigByRank(1 + closesGame)->gemDailyReward);
    }
}

TEST_F(ArenaTest, AFightCostsATicketAfterTheFreeOnes) {
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(0);
    for (int fight = 0; fight < 2 + (vip ? vip->freeArenaTicket : 0); ++fight)
        EXPECT_EQ(Attack(*one, *other), 0);
    EXPECT_EQ(Attack(*one, *other), Error::NOT_ENOUGH_ARENA_TICKET);
    one->Change([](StoredPlayer& player) { player.currencies["GE"] = 150; });
    EXPECT_EQ(one->ErrorOf(ArenaBuyTicketRequest{.countTicket = 2}), Error::NOT_ENOUGH_GEM);
    EXPECT_EQ(one->ErrorOf(ArenaBuyTicketRequest{.countTicket = 1}), 0);
    EXPECT_EQ(Attack(*one, *other), 0);
    EXPECT_EQ(Attack(*one, *one), Error::ARENA_OPPONENT_ID_INVALID);
    Clock::SetUtcNow(DateTime::Of(2030, 5, 8, 12));
    EXPECT_EQ(Attack(*one, *other), 0) << "the next day";
}

TEST_F(ArenaTest, ADayAndASeasonPayByMailAndOthersHaveAttacked) {
    one->Change([](StoredPlayer& player) {
        player.statistics["powerCampaign"] = 5000;
        player.statistics["ladderPoint"] = 1400;
    });
    ComputerPlayers others(backend->Game());
    do others.Update();
    while (others.IsBusy());
    const auto hasMail = [&](const char* name) {
        return std::ranges::any_of(Kept(*one).Section<UndefinedMails>().Mails,
                                   [&](const auto& mail) { return mail->Name == name; });
    };
    EXPECT_FALSE(hasMail("UI_MAIL_ARENA_DAY"));
    Clock::SetUtcNow(DateTime::Of(2030, 5, 8, 12));
    EXPECT_EQ(one->ErrorOf(HelloRequest{}), 0);
    EXPECT_TRUE(hasMail("UI_MAIL_ARENA_DAY"));
    EXPECT_FALSE(hasMail("UI_MAIL_ARENA_SEASON"));
    EXPECT_EQ(LogOf(*one).battleLog.Count(), 2);
    EXPECT_FALSE(LogOf(*one).battleLog[0]->playerStatistics.empty());
    Clock::SetUtcNow(DateTime::Of(2030, 5, 28, 12));
    const int points = Kept(*one).Statistic("ladderPoint");
    EXPECT_EQ(one->ErrorOf(HelloRequest{}), 0);
    EXPECT_TRUE(hasMail("UI_MAIL_ARENA_SEASON"));
    EXPECT_LT(Kept(*one).Statistic("ladderPoint"), points) << "a new season";

    const DateTime month = DateTime::Of(2030, 6, 1);
    Clock::SetUtcNow(month);
    EXPECT_EQ(one->ErrorOf(HelloRequest{}), 0);
    int medals = 0;
    for (const auto& mail : Kept(*one).Section<UndefinedMails>().Mails)
        if (mail->PurchaseDate >= month) medals += mail->GetPrimitiveInt("GLORIUS_POINT");
    EXPECT_GT(medals, 0) << "of the pass that begins on this day";
}

TEST_F(ArenaTest, AClockThatWasAheadHasPaidForTheComingSeason) {
    one->Change([](StoredPlayer& player) { player.statistics["tournamentPoint"] = 250; });
    const auto mailsAt = [&](DateTime then) {
        Clock::SetUtcNow(then);
        EXPECT_EQ(one->ErrorOf(HelloRequest{}), 0);
        return std::ranges::count_if(Kept(*one).Section<UndefinedMails>().Mails, [](const auto& mail) {
            return std::string_view(mail->Name).ends_with("_SEASON");
        });
    };
    const DateTime today = DateTime::Of(2030, 5, 7, 12);
    EXPECT_EQ(mailsAt(today.AddDays(14)), 2) << "of both ladders";
    EXPECT_EQ(mailsAt(today), 2);
    EXPECT_EQ(mailsAt(today.AddDays(14)), 2);
    EXPECT_EQ(mailsAt(today.AddDays(28)), 2 + 2 - 2) << "the first ones have expired";
}

TEST_F(ArenaTest, AClockThatWasAheadBringsNoFurtherAttacks) {
    MakeComputerPlayers();
    for (const auto& [day, attacks] : {std::pair{8, 2}, {7, 2}, {8, 2}, {9, 4}}) {
        Clock::SetUtcNow(DateTime::Of(2030, 5, day, 12));
        EXPECT_EQ(one->ErrorOf(HelloRequest{}), 0);
        EXPECT_EQ(LogOf(*one).battleLog.Count(), attacks) << "on day " << day;
    }
}

TEST_F(ArenaTest, ASeasonPaysByThePlacesAtItsEnd) {
    one->Change([](StoredPlayer& player) { player.statistics["ladderPoint"] = 5000; });
    other->Change([](StoredPlayer& player) { player.statistics["ladderPoint"] = 4000; });
    Clock::SetUtcNow(DateTime::Of(2030, 5, 28, 12));
    const auto prizeOf = [&](TestClient& client) {
        EXPECT_EQ(client.ErrorOf(HelloRequest{}), 0);
        for (const auto& mail : Kept(client).Section<UndefinedMails>().Mails)
            if (mail->Name == "UI_MAIL_ARENA_SEASON") return mail->GetPrimitiveInt("GE");
        return 0;
    };
    const int first = prizeOf(*one);
    EXPECT_LT(Kept(*one).Statistic("ladderPoint"), 4000);
    EXPECT_LT(prizeOf(*other), first) << "he was second";
}

TEST_F(ArenaTest, PlayersWithEqualPointsArePaidByTheirRank) {
    for (auto* client : {&*one, &*other})
        client->Change([](StoredPlayer& player) { player.statistics["ladderPoint"] = 5000; });
    const auto ladder = backend->Game().Players().Ranking("ladderPoint", 1);
    Clock::SetUtcNow(DateTime::Of(2030, 5, 8, 12));
    backend->Update();
    for (const int place : {1, 2}) {
        int gems = 0;
        for (const auto& mail : ladder[place - 1]->Section<UndefinedMails>().Mails)
            if (mail->Name == "UI_MAIL_ARENA_DAY") gems += mail->GetPrimitiveInt("GE");
        EXPECT_EQ(gems, GameConfigManager::configArenaReward->GetConfigByRank(place)->gemDailyReward);
    }
}

TEST_F(ArenaTest, ASeasonBeginsAlsoForThoseWhoAreAway) {
    one->Change([](StoredPlayer& player) {
        player.statistics["ladderPoint"] = 1600;
        player.statistics["tournamentPoint"] = 300;
    });
    other->Change([](StoredPlayer& player) {
        player.statistics["ladderPoint"] = 1900;
        player.statistics["tournamentPoint"] = 350;
    });
    one->connection.Stop();
    ASSERT_TRUE(Until([&] { return !Kept(*one).isOnline; }, [] {}));
    for (const DateTime then : {DateTime::Of(2030, 5, 20), DateTime::Of(2030, 6, 3)}) {
        Clock::SetUtcNow(then);
        EXPECT_EQ(other->ErrorOf(HelloRequest{}), 0);
        EXPECT_LT(Kept(*one).Statistic("ladderPoint"), Kept(*other).Statistic("ladderPoint"));
        EXPECT_LT(Kept(*one).Statistic("tournamentPoint"), Kept(*other).Statistic("tournamentPoint"));
    }
    EXPECT_EQ(one->Connect(), 0);
    std::map<std::string, std::vector<int>> prizes;
    for (const auto& mail : Kept(*one).Section<UndefinedMails>().Mails)
        prizes[mail->Name].push_back(mail->GetPrimitiveInt("GE"));
    const auto& second = *GameConfigManager::configArenaReward->GetConfigByRank(2);
    EXPECT_EQ(prizes["UI_MAIL_ARENA_SEASON"], (std::vector{second.gemSeasonReward, second.gemSeasonReward}));
    EXPECT_EQ(prizes["UI_MAIL_ARENA_DAY"], std::vector{7 * second.gemDailyReward}) << "of the last week";
}

TEST_F(ArenaTest, AnOlderRecordIsPaidForItsLastWeekOnceWheneverItComesBack) {
    const int daily = GameConfigManager::configArenaReward->GetConfigByRank(1)->gemDailyReward;
    for (const auto& [back, days] : {std::pair{DateTime::Of(2030, 5, 10), 3},  // in the same season
                                     {DateTime::Of(2030, 5, 21), 7},           // in the next
                                     {DateTime::Of(2030, 7, 9), 7}}) {         // several seasons later
        one->Change([](StoredPlayer& player) {
            player.statistics["ladderPoint"] = 5000;
            player.session.Map::Remove("arena's last day paid");
        });
        one->connection.Stop();
        ASSERT_TRUE(Until([&] { return !Kept(*one).isOnline; }, [] {}));
        Clock::SetUtcNow(back);
        for (int i = 0; i < 3; ++i) EXPECT_EQ(other->ErrorOf(HelloRequest{}), 0);
        for (int visit = 0; visit < 2; ++visit) EXPECT_EQ(one->Connect(), 0);
        std::vector<int> gems;
        for (const auto& mail : Kept(*one).Section<UndefinedMails>().Mails)
            if (mail->Name == "UI_MAIL_ARENA_DAY" && mail->PurchaseDate >= back)
                gems.push_back(mail->GetPrimitiveInt("GE"));
        EXPECT_EQ(gems, std::vector{days * daily}) << days;
    }
}

TEST_F(ArenaTest, AnAbsentPlayerIsPaidForTheRankAtTheEnd) {
    const auto& first = *GameConfigManager::configArenaReward->GetConfigByRank(1);
    for (const auto& [visits, name, gems] :
         {std::tuple{std::vector{DateTime::Of(2030, 5, 8)}, "UI_MAIL_ARENA_DAY", first.gemDailyReward},
          {{DateTime::Of(2030, 5, 20), DateTime::Of(2030, 6, 3)},
           "UI_MAIL_ARENA_SEASON",
           first.gemSeasonReward}}) {
        one->Change([](StoredPlayer& player) { player.statistics["ladderPoint"] = 5000; });
        other->Change([](StoredPlayer& player) { player.statistics["ladderPoint"] = 4000; });
        one->connection.Stop();
        ASSERT_TRUE(Until([&] { return !Kept(*one).isOnline; }, [] {}));
        for (const DateTime then : visits) {
            Clock::SetUtcNow(then);
            EXPECT_EQ(other->ErrorOf(HelloRequest{}), 0);
            other->Change([](StoredPlayer& player) { player.statistics["ladderPoint"] = 20'000; });
        }
        EXPECT_EQ(one->Connect(), 0);
        const auto mails = Kept(*one).Section<UndefinedMails>().Mails;
        const auto mail = std::ranges::find_if(mails, [&](const auto& one) { return one->Name == name; });
        ASSERT_NE(mail, mails.end()) << name;
        EXPECT_EQ((*mail)->GetPrimitiveInt("GE"), gems);
    }
}

TEST_F(ArenaTest, TheWinnerOfAMatchTakesTheOthersPlace) {
    other->Change([](StoredPlayer& player) { player.statistics["tournamentPoint"] = 250; });
    Clock::SetUtcNow(DateTime::Of(2030, 5, 7, 14));
    const auto recordings =
        one->Ask(TournamentBeginRequest{.opponentId = Kept(*other).id}).tournamentBattleId;
    using Figures = List<std::shared_ptr<BattleStatisticsHeroData>>;
    const auto hero = [](int level, int dealt, int taken) -> Figures {
        return {std::make_shared<BattleStatisticsHeroData>(
            BattleStatisticsHeroData{.heroId = 1, .level = level, .dealDamage = dealt, .takeDamage = taken})};
    };
    const Figures tough = hero(200, 500, 4000), weak = hero(1, 4000, 500);
    const auto answer = one->Ask(TournamentCompletedRequest{.result = BattleResult::WIN,
                                                            .playerStatisticsTeam1 = tough,
                                                            .opponentStatisticsTeam1 = weak,
                                                            .playerStatisticsTeam2 = weak,
                                                            .opponentStatisticsTeam2 = tough,
                                                            .playerStatisticsTeam3 = tough,
                                                            .opponentStatisticsTeam3 = kEmpty});
    EXPECT_EQ(answer.playerNewTP, 250);
    EXPECT_EQ(answer.playerTPChanged, 3);
    EXPECT_EQ(one->ErrorOf(TournamentCompletedRequest{.result = BattleResult::LOSE}),
              Error::TOURNAMENT_END_INVALID);
    EXPECT_EQ(Kept(*other).Statistic("tournamentPoint"), 247);
    for (const TestClient* player : {&*one, &*other}) {
        const auto log = Kept(*player).Section<TournamentLog>().teamBattleLog;
        ASSERT_EQ(log.Count(), 1);
        for (int round = 0; round < 3; ++round) {
            const PFBattleLogInfo& fought = **log[0].Find(round);
            EXPECT_EQ(fought.battleId, recordings[round]) << "he can watch it";
            EXPECT_EQ(fought.isPlayerWin, (round == 1) == (player == &*other)) << round;
        }
    }
    EXPECT_EQ(one->Ask(TournamentClaimCoinRequest{}).giftPack->GetPrimitiveInt("GC"), 2 * 247)
        << "two hours at the old place";
    EXPECT_NE(one->ErrorOf(TournamentClaimCoinRequest{}), 0) << "nothing has gathered since";
}

TEST_F(ArenaTest, ABotGivesThePointsThatItWasOfferedWith) {
    EXPECT_EQ(one->ErrorOf(TournamentBeginRequest{.opponentId = "bot"}),
              Error::TOURNAMENT_OPPONENT_ID_INVALID);
    const auto teams = one->Ask(TournamentGetBotTeamRequest{.idxRank = 2}).opponentTeam;
    ASSERT_EQ(teams.Count(), 3);
    EXPECT_EQ(teams[2].Count(), 7);
    EXPECT_EQ(one->ErrorOf(TournamentBeginRequest{.opponentId = "bot"}), 0);
    EXPECT_EQ(one->Ask(TournamentCompletedRequest{.result = BattleResult::WIN}).playerNewTP, 250);
    EXPECT_EQ(one->ErrorOf(TournamentBeginRequest{.opponentId = "bot"}),
              Error::TOURNAMENT_OPPONENT_ID_INVALID);
}

}  // namespace
}  // namespace talvenor::backend
