#include <fmt/core.h>
#include <gmock/gmock.h>
#include <nlohmann/json.hpp>

#include "battle/BattleMode.h"
#include "battle/BattleSetup.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/flow/TeamBattles.h"
#include "battle/units/BossCharacter.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/describe/Json.h"
#include "engine/io/Preferences.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "heroes/team_setup/PopupResult.h"
#include "items/PopupConfirmReward.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/data/PlayerNotice.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/modes/DungeonMode.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/BossMessages.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/CastleLordMessages.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/net/messages/DungeonMessages.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/FriendExploreMessages.h"
#include "model/net/messages/MatrixMessages.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "model/social/ClanWar.h"
#include "net/Servers.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/AnalyticsServices.h"
#include "support/Battle.h"
#include "support/StartLogin.h"
#include "support/TestAccounts.h"
#include "support/TestScreens.h"

namespace talvenor {

using testing::HasSubstr;

namespace {

/// A battle that is over, and a server that receives its report.
struct Reported {
    TestServer server;
    TestScreens screens;
    TestAccounts accounts;
    Battle battle;
    std::vector<std::string> asked;  // all reports, as text
    bool isLoggedIn = false;
    int hellos = 0, framesSince = 0;

    explicit Reported(bool hasBoss = false) : battle({Dummy()}, {hasBoss ? Boss(35) : Dummy()}) {
        Preferences::RemoveAll();
        server.router.Subscribe<LoginRequest>([](LoginRequest& request, NetPlayer& player) {
            LoginResponse response{.token = "token"};
            response.Receipt = std::make_shared<SyncPlayerDataReceipt>();
            player.Reply(request, response);
        });
        server.router.Subscribe<HelloRequest>([this](HelloRequest& request, NetPlayer& player) {
            ++hellos;
            player.Reply(request, HelloResponse());
        });
        StartLogin(accounts, server);
        EXPECT_TRUE(Until([] { return ServerAPINetwork::Instance().LoginAPISuccess; }));
        isLoggedIn = true;
    }

    /// Lets time pass quickly, but only once the server has had time to receive the report.
    bool Until(auto condition) {
        return talvenor::Until(
            server,
            [this] { Loop::Frame(!isLoggedIn || (hellos > 0 && ++framesSince > 100) ? 0.05 : 0.001); },
            condition);
    }
    template <class Question>
    void Answer(typename Question::Answer answer) {
        server.router.Subscribe<Question>([this, answer](Question& question, NetPlayer& player) {
            asked.push_back(Readable(question));
            player.Reply(question, answer);
        });
    }
    void End(GameMode mode, BattleResult result) {
        GameManager& game = *GameManager::instance;
        game.setup.gameMode = mode;
        game.ChangeGamePhase(GamePhase::END, result);
    }
    PopupResult::Param Result() {
        EXPECT_TRUE(Until([&] { return screens.parameter.type() == typeid(PopupResult::Param); }));
        const auto* shown = std::any_cast<PopupResult::Param>(&screens.parameter);
        return shown ? *shown : PopupResult::Param{.result = BattleResult::NONE};
    }
};

template <class Question>
auto Answers(typename Question::Answer answer) {
    return [answer](Reported& reported) { reported.Answer<Question>(answer); };
}

std::shared_ptr<GiftPack> Gold(int amount) {
    auto pack = std::make_shared<GiftPack>();
    pack->IncGold(amount);
    return pack;
}

/// What a mode tells of a battle: the report has to contain it, and the dialog shows it.
struct ModeCase {
    GameMode mode;
    BattleResult result;
    std::function<void(Reported&)> answers;
    const char* asks;
    std::string shows;
    BattleSetup setup = {};
};

std::string Summary(const PopupResult::Param& shown) {
    std::string text(ToString(shown.result));
    if (shown.giftPack && !shown.giftPack->PrimitiveInts.empty())
        text += fmt::format(" {} gold", shown.giftPack->PrimitiveInts.Get("GO"));
    const PopupResult::PointResult& points = shown.pointResult;
    if (points.playerNewPoint)
        text += fmt::format(" {}{:+}", points.playerNewPoint, points.playerPointChanged);
    if (points.opponentNewPoint)
        text += fmt::format(" {}{:+}", points.opponentNewPoint, points.opponentPointChanged);
    if (shown.dealDamageClanBoss) text += fmt::format(" for {}", shown.dealDamageClanBoss);
    if (shown.conquestPoint) text += fmt::format(" conquest {}", shown.conquestPoint);
    if (!shown.listTSQuestCompleted.empty()) text += " " + Readable(shown.listTSQuestCompleted);
    return text;
}

void PrintTo(const ModeCase& mode, std::ostream* out) { *out << ToString(mode.mode); }

}  // namespace

class BattleReports_ : public testing::TestWithParam<ModeCase> {};

TEST_P(BattleReports_, TellTheServerAndShowItsAnswer) {
    const ModeCase& mode = GetParam();
    const bool hasBoss =
        std::ranges::count(std::array{GameMode::CLAN_BOSS_KOL, GameMode::FRIEND_BOSS, GameMode::WORLD_BOSS},
                           mode.mode) > 0;
    Reported reported(hasBoss);
    reported.battle.Game().setup = mode.setup;
    if (mode.answers) mode.answers(reported);
    if (hasBoss) reported.battle.Enemy().As<BossCharacter>()->DamagedReceive = 1234;
    reported.End(mode.mode, mode.result);
    EXPECT_EQ(Summary(reported.Result()), mode.shows);
    EXPECT_EQ(reported.asked.size(), mode.answers ? 1u : 0u);
    if (mode.answers) EXPECT_THAT(reported.asked.at(0), HasSubstr(mode.asks));
    EXPECT_EQ(reported.screens.boxes, std::vector<std::string>());
}

constexpr BattleResult kWon = BattleResult::WIN, kLost = BattleResult::LOSE;

INSTANTIATE_TEST_SUITE_P(
    Modes, BattleReports_,
    testing::Values(
        ModeCase{GameMode::CAMPAIGN, kWon,
                 Answers<CampaignStageCompletedRequest>(
                     {.battleResult = kWon, .giftPack = Gold(7), .newStage = 102}),
                 "WIN", "WIN 7 gold"},
        ModeCase{GameMode::TOWER, kLost, Answers<TowerCompletedRequest>({.battleResult = kLost}), "LOSE",
                 "LOSE"},
        ModeCase{GameMode::ARENA, kWon,
                 Answers<ArenaCompletedRequest>({.battleResult = kWon,
                                                 .playerNewLP = 1015,
                                                 .playerLPChanged = 15,
                                                 .opponentNewLP = 985,
                                                 .opponentLPChanged = -15}),
                 "playerStatistics", "WIN 1015+15 985-15"},
        ModeCase{GameMode::TOURNAMENT,
                 kWon,
                 Answers<TournamentCompletedRequest>(
                     {.battleResult = kWon, .playerNewTP = 250, .playerTPChanged = 3}),
                 "WIN",
                 "WIN 250+3 247-3",
                 {.opponentTournamentPoint = 400}},
        ModeCase{GameMode::CASTLE_LORD,
                 kWon,
                 Answers<CastleLordCompletedRequest>({.battleResult = kWon}),
                 R"("castleId":4)",
                 "WIN",
                 {.castleId = 4}},
        ModeCase{GameMode::FRIENDLY_BATTLE, kLost, nullptr, "", "LOSE"},
        ModeCase{GameMode::MATRIX,
                 kLost,
                 Answers<MatrixCompletedBattleRequest>({}),
                 R"("tileIndex":9)",
                 "LOSE",
                 {.tileIndex = 9}},
        ModeCase{GameMode::TRAIL_ASCENSION,
                 kWon,
                 Answers<TrailAscensionCompletedBattleRequest>({.listQuestCompleted = {{3, {0, 2}}}}),
                 R"("floor":3)",
                 "WIN [0,2]",
                 {.floorTrailAscension = 3}},
        ModeCase{GameMode::CLAN_WAR,
                 kWon,
                 Answers<ClanWarBattleCompletedRequest>({.rewardConquestPoint = 20}),
                 R"("tower":2)",
                 "WIN conquest 20",
                 {.clanTower = 2, .clanDefBase = 1}},
        ModeCase{GameMode::EVENT_LOST_SIGIL, kWon, Answers<LostSigilCompletedRequest>({.giftPack = Gold(5)}),
                 "WIN", "WIN 5 gold"},
        ModeCase{GameMode::CLAN_BOSS_KOL, kLost,
                 Answers<ClanBossFightCompletedRequest>({.giftPack = Gold(9)}), R"("damage":1234)",
                 "WIN 9 gold for 1234"},
        ModeCase{GameMode::FRIEND_BOSS,
                 kLost,
                 Answers<FriendExploreBossBattleCompleteRequest>({.reward = Gold(4)}),
                 R"("bossId":6)",
                 "WIN 4 gold for 1234",
                 {.bossId = 6}},
        ModeCase{GameMode::WORLD_BOSS, kLost, Answers<WorldBossBattleCompleteRequest>({.gift = Gold(3)}),
                 "percentDealt", "WIN 3 gold for 1234"}),
    [](const auto& info) { return std::string(ToString(info.param.mode)); });

TEST(BattleReport, OpensTheResultWhenTheHeroesHaveCheered) {
    Reported reported;
    reported.Answer<LostSigilCompletedRequest>({});
    reported.End(GameMode::EVENT_LOST_SIGIL, kWon);
    ASSERT_TRUE(reported.Until([&] { return !reported.asked.empty(); }));
    const double sent = Clock::UnscaledTime();
    Clock::SetTimeScale(0);  // the dialog must not depend on the battle's time
    const PopupResult::Param shown = reported.Result();
    Clock::SetTimeScale(1);
    EXPECT_NEAR(Clock::UnscaledTime() - sent, 3, 0.2);
    EXPECT_EQ(shown.battle->log->opponentName, "Bram") << "his team has no other name";
}

TEST(BattleReport, ARefusedReportLeadsToTheMenu) {
    Reported reported;
    reported.server.router.Subscribe<ArenaCompletedRequest>(
        [](ArenaCompletedRequest& request, NetPlayer& player) {
            player.Refuse(request, NetAPIErrorCode::ARENA_END_INVALID);
        });
    reported.End(GameMode::ARENA, kWon);
    ASSERT_TRUE(reported.Until([&] { return GameManager::instance->gamePhase() == GamePhase::NONE; }));
    EXPECT_THAT(reported.screens.boxes, testing::ElementsAre(HasSubstr("no longer up to date")));
    EXPECT_EQ(Preferences::GetInt("retryArena"), 0) << "nothing was counted";
}

/// The server has the report already, and only its answer was lost.
TEST(BattleReport, AnUnansweredReportIsSentAgain) {
    Reported reported;
    int times = 0;
    reported.server.router.Subscribe<ArenaCompletedRequest>(
        [&](ArenaCompletedRequest& request, NetPlayer& player) {
            if (++times > 1) player.Refuse(request, NetAPIErrorCode::ARENA_END_INVALID);
        });
    reported.End(GameMode::ARENA, kWon);
    EXPECT_EQ(Summary(reported.Result()), "WIN");
    EXPECT_EQ(times, 2);
    EXPECT_EQ(reported.screens.boxes, std::vector{Translate("UI_TIMEOUT")});
}

TEST(BattleReport, TheLostBattlesOfAModeAreCounted) {
    Reported reported;
    reported.Answer<ArenaCompletedRequest>({.battleResult = kLost});
    Preferences::SetInt("retryArena", 1);
    reported.End(GameMode::ARENA, kLost);
    reported.Result();
    EXPECT_EQ(Preferences::GetInt("retryArena"), 2);
    EXPECT_EQ(FromJson<PlayerNotice>(reported.accounts.documents.Get("Notice"))->arenaFirstLose, 1);
}

/// Analytics don't hear of revenge battles.
TEST(BattleReport, RevengeIsNotCountedAmongTheArenasBattles) {
    Reported reported;
    reported.Answer<ArenaBeginRequest>({});
    const Object listener;
    std::vector<std::string> told;
    AnalyticsServices::AppsFlyer.Add(Ref(&listener),
                                     [&](auto event, const auto&) { told.emplace_back(event); });
    for (const bool isRevenge : {true, false}) {
        BattleSetup setup{.gameMode = GameMode::ARENA, .isRevenge = isRevenge};
        setup.Team()[0] = {.id = 1};
        bool hasBegun = false;
        BattleMode::Of(GameMode::ARENA).begin(setup, [&](bool isAllowed) { hasBegun = isAllowed; });
        ASSERT_TRUE(reported.Until([&] { return hasBegun; }));
        EXPECT_EQ(std::ranges::count(told, "arena_start"), isRevenge ? 0 : 1);
    }
}

/// The first team has won, and the two others have no opponents.
TEST(BattleReport, ATeamWithoutEnemiesHasWon) {
    Reported reported;
    reported.Answer<TournamentCompletedRequest>({.battleResult = kWon});
    reported.End(GameMode::TOURNAMENT, kWon);
    EXPECT_EQ(reported.Result().logs.size(), 3u);
    EXPECT_EQ(GameManager::instance->teamBattles->StrRoundResult, "WIN;");
}

TEST(BattleReport, AMatchIsWonByTwoOfItsThreeTeams) {
    for (const int wonBefore : {0, 1}) {
        Reported reported;
        BattleResult told = BattleResult::NONE;
        reported.server.router.Subscribe<TournamentCompletedRequest>(
            [&](TournamentCompletedRequest& request, NetPlayer& player) {
                told = request.result;
                player.Reply(request, TournamentCompletedResponse());
            });
        TeamBattles& match = *GameManager::instance->teamBattles;
        match.battleTeam = TeamBattles::kTeams - 1;
        match.countWinTeam = wonBefore;
        match.lastTeamBattleLog = {std::make_shared<PFBattleLogInfo>(), std::make_shared<PFBattleLogInfo>()};
        reported.End(GameMode::TOURNAMENT, kWon);
        reported.Result();
        EXPECT_EQ(told, wonBefore ? kWon : kLost);
    }
}

TEST(BattleReport, HeroesWhoWinInAClanWarKeepNoWounds) {
    Reported reported;
    reported.Answer<ClanWarBattleCompletedRequest>({});
    const auto war = std::make_shared<PlayerClanWar>();
    war->listHeroes = {std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = reported.battle.Mine()->Id()})};
    PlayerMe()->Data.KeyClan.clanWar = war;
    reported.battle.Mine()->SetCurrentHp(1);
    reported.End(GameMode::CLAN_WAR, kWon);
    reported.Result();
    EXPECT_EQ(war->listHeroes[0]->hpPercent, 1);
}

TEST(BattleReport, AfterACastleThePlayersRankAmongLordsIsFetched) {
    Reported reported;
    reported.accounts.answers["GetLeaderboardAroundPlayer"] = [](const TestAccounts::Json& request) {
        EXPECT_EQ(request["StatisticName"], "AccumulatedFamePoint");
        return TestAccounts::Json{{"Leaderboard", {{{"PlayFabId", "player"}, {"Position", 4}}}}};
    };
    reported.Answer<CastleLordCompletedRequest>({.battleResult = kWon});
    reported.End(GameMode::CASTLE_LORD, kWon);
    reported.Result();
    EXPECT_EQ(PFDataManager::Instance().CastleLordRank, 5);
}

TEST(BattleReport, TheNextTeamFightsBeforeAMatchIsReported) {
    Reported reported;
    const HeroTeam enemies{{0, std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = 1, .level = 1})}};
    reported.battle.Game().setup = {.gameMode = GameMode::TOURNAMENT,
                                    .opponentTeam = {enemies, enemies, enemies}};
    reported.End(GameMode::TOURNAMENT, kLost);
    ASSERT_TRUE(reported.Until([] { return GameManager::instance->IsPreparePhase(); }));
    EXPECT_EQ(GameManager::instance->teamBattles->battleTeam, 1);
    EXPECT_TRUE(GameManager::instance->heroesManager->ListOnBoardToBattleHero(false).at(0).id == 1);
    EXPECT_TRUE(reported.asked.empty());
}

/// Heroes of a run stay dead, but only when the server has taken the battle.
TEST(BattleReport, TheDeadLeaveTheDungeonsTeamWhenTheServerAgrees) {
    for (bool agrees : {false, true}) {
        Reported reported;
        const int heroId = reported.battle.Mine()->Id();
        auto run = std::make_shared<DungeonMode>();
        run->nextNode = std::make_shared<PFDungeonNode>(PFDungeonNode{.node = 3, .nodeChosen = 0});
        run->listHeroes = {std::make_shared<BattleHeroInfo>(
            BattleHeroInfo{.id = heroId, .instanceId = Text(reported.battle.Mine()->InstanceId)})};
        PlayerMe()->Data.KeyGameMode.DungeonMode = run;
        reported.server.router.Subscribe<DungeonCompletedNodeRequest>(
            [agrees](DungeonCompletedNodeRequest& request, NetPlayer& player) {
                EXPECT_EQ(request.heroesStatus.at(0)->status, HeroStatus::DIED);
                EXPECT_EQ(request.enemiesStatus.size(), 1u);
                if (agrees) return player.Reply(request, DungeonCompletedNodeResponse());
                player.Refuse(request, NetAPIErrorCode::DUNGEON_END_INVALID);
            });
        reported.End(GameMode::DUNGEON, kLost);
        ASSERT_TRUE(reported.Until(
            [&] { return !reported.screens.boxes.empty() || !reported.screens.dialogs.empty(); }));
        EXPECT_EQ(run->listHeroes[0]->status, agrees ? HeroStatus::DIED : HeroStatus::ALIVE);
    }
}

TEST(BattleReport, ABossesRewardIsTakenOnlyWhenThePlayerConfirms) {
    Reported reported(true);
    reported.Answer<NagaBossCompleteBattleRequest>({.gift = Gold(8)});
    reported.Answer<NagaBossConfirmRewardRequest>({});
    reported.End(GameMode::NAGA_BOSS, kLost);
    ASSERT_TRUE(reported.Until(
        [&] { return reported.screens.parameter.type() == typeid(PopupConfirmReward::Param); }));
    EXPECT_EQ(reported.asked.size(), 1u);
    std::any_cast<PopupConfirmReward::Param>(reported.screens.parameter).OnPositive();
    EXPECT_EQ(Summary(reported.Result()), "WIN 8 gold");
    EXPECT_TRUE(reported.Result().battle->log->isPlayerWin) << "its numbers say the same";
    EXPECT_THAT(reported.asked.back(), HasSubstr("GO"));
}

}  // namespace talvenor
