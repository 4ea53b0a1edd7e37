#include <algorithm>

#include "DefendingTeams.h"
#include "EventTest.h"
#include "Schedule.h"
#include "model/battle/BossBattleLog.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/WorldBoss.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/BossMessages.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {

struct EventBossesTest : EventTest {
    EventWorldBoss WorldBoss() { return Record().Section<EventWorldBoss>(); }
    int Fight(float percent) {
        if (const int error = client->ErrorOf(WorldBossStartBattleRequest{})) return error;
        return client->ErrorOf(WorldBossBattleCompleteRequest{
            .percentDealt = percent, .battleLog = std::make_shared<EventWorldBossLog>()});
    }
};

TEST_F(EventBossesTest, AFightMayBeRepeatedAndCountsWhenItsRewardIsTaken) {
    LogInWith(GameEventType::Lunar);
    const int before = CountOf("GOLD_INGOT");
    EXPECT_EQ(client->ErrorOf(LunarBossConfirmRewardRequest{}), Error::BATTLE_END_INVALID);
    const int gold = Record().currencies.Get("GO");
    int offered = 0;
    for (const float percent : {0.2f, 100.0f, 0.1234567f}) {
        EXPECT_EQ(client->ErrorOf(LunarBossStartBattleRequest{}), 0);
        const auto gift = client->Ask(LunarBossCompleteBattleRequest{.percentDealt = percent}).gift;
        ASSERT_TRUE(gift);
        offered = gift->GetPrimitiveInt("GO");
    }
    auto wish = std::make_shared<GiftPack>();
    wish->AddItem("GOLD_INGOT", 1'000'000);
    const LunarBossConfirmRewardRequest take{.gift = wish,
                                             .battleLog = std::make_shared<LunarBossBattleLog>()};
    EXPECT_EQ(client->ErrorOf(take), 0);
    EXPECT_EQ(client->ErrorOf(take), 0) << "the first answer may have been lost";
    EXPECT_EQ(client->ErrorOf(LunarBossConfirmRewardRequest{}), Error::BATTLE_END_INVALID) << "once";
    EXPECT_EQ(Record().currencies.Get("GO"), gold + offered);
    EXPECT_EQ(CountOf("GOLD_INGOT"), before + 10) << "what the last fight is worth, not what is asked for";
    EXPECT_EQ(Record().Section<EventLunar>().countDailyActive, 1);
    client->Change([](StoredPlayer& player) { player.displayName = "Ann"; });
    const auto logs = client->Ask(LunarBossGetBattleLogRequest{}).battleLogs;
    ASSERT_EQ(logs.Count(), 1);
    EXPECT_EQ(logs[0]->itemGot, 10);
    EXPECT_EQ(logs[0]->displayName, "Ann") << "as she is called now";
}

TEST_F(EventBossesTest, CrownsOfTheWorldBossCountForOneselfAndTheServer) {
    LogInWith(GameEventType::WorldBoss);
    for (int i = 0; i < 3; ++i) EXPECT_EQ(Fight(100), 0);
    EXPECT_EQ(Fight(100), Error::WORLD_BOSS_DAILY_CHALLENGE_LIMIT);
    EXPECT_EQ(client->ErrorOf(WorldBossRefreshRequest{}), 0);
    EXPECT_EQ(Record().currencies.Get("GE"), 900);
    EXPECT_EQ(Fight(0), 0) << "nothing dealt, nothing won";
    EXPECT_EQ(CountOf("ITEM_CROWN"), 3 * 5);
    EXPECT_EQ(client->Ask(WorldBossGetTotalItemRequest{}).totalItem, 3 * 5);

    const auto claim = [&](const char* family, int id) {
        return client->ErrorOf(WorldBossClaimRewardRequest{.rewardType = family, .rewardId = id});
    };
    EXPECT_EQ(claim("Individual", 1), 0);
    EXPECT_EQ(claim("Individual", 1), Error::WORLD_BOSS_REWARD_HAS_CLAIMED);
    EXPECT_EQ(claim("Individual", 2), Error::WORLD_BOSS_REQUIRED_POINT);
    EXPECT_EQ(claim("Server", 1), Error::WORLD_BOSS_REQUIRED_POINT);
    EXPECT_EQ(claim("individual", 2), Error::WORLD_BOSS_REWARD_HAS_CLAIMED) << "no such family";
    EXPECT_EQ(client->Ask(WorldBossGetLeaderboardRequest{}).listCached.Get(1)->itemGot, 3 * 5);

    Pass(-1);  // the clock is set back, and right again
    Pass(1);
    EXPECT_EQ(CountOf("ITEM_CROWN"), 3 * 5) << "the event wasn't over";
    Pass(1);
    EXPECT_EQ(WorldBoss().limitChallange, 3);
    Pass(5);
    EXPECT_EQ(Fight(100), Error::EVENT_CONCLUDED);
    Pass(1);
    EXPECT_EQ(CountOf("ITEM_CROWN"), 0) << "they go with the event";
    const auto paid = [&] {
        int gems = 0;
        for (const auto& mail : Record().Section<UndefinedMails>().Mails)
            if (mail->Name == "UI_MAIL_WORLD_BOSS") gems += mail->GetPrimitiveInt("GE");
        return gems;
    };
    EXPECT_EQ(paid(), 1000) << "nobody else has fought";

    // The clock was ahead.
    Pass(-3);
    EXPECT_EQ(claim("Individual", 1), Error::WORLD_BOSS_REWARD_HAS_CLAIMED);
    EXPECT_EQ(Fight(100), 0);
    Pass(3);
    EXPECT_EQ(paid(), 1000);
    Pass(21);
    EXPECT_EQ(claim("Individual", 1), Error::WORLD_BOSS_REQUIRED_POINT) << "the next one gives anew";
}

TEST_F(EventBossesTest, ALeftFightAgainstTheWorldBossIsLost) {
    LogInWith(GameEventType::WorldBoss);
    for (int left = 2; left >= 0; --left) {
        EXPECT_EQ(client->ErrorOf(WorldBossStartBattleRequest{}), 0);
        EXPECT_EQ(WorldBoss().limitChallange, left);
    }
    EXPECT_EQ(client->ErrorOf(WorldBossStartBattleRequest{}), Error::WORLD_BOSS_DAILY_CHALLENGE_LIMIT);
}

TEST_F(EventBossesTest, APlayerRanksBeforeEqualComputerPlayers) {
    LogInWith(GameEventType::WorldBoss);
    MakeComputerPlayers();
    Pass(5);
    client->Change([](StoredPlayer& player) {
        player.Edit<EventWorldBoss>([](auto& event) { event.totalEventItem = 5 * 3 * 2; });
    });
    const auto board = client->Ask(WorldBossGetLeaderboardRequest{}).listCached;
    EXPECT_EQ(board.Get(3)->itemGot, 5 * 3 * 2);
    EXPECT_EQ(board.Get(2)->playfabId, Record().id) << "he is paid for the second place";
}

TEST_F(EventBossesTest, PlayersWithEqualCrownsArePaidByTheirRank) {
    LogInWith(GameEventType::WorldBoss);
    TestClient other(*this, "another device");
    ASSERT_EQ(other.Connect(), 0);
    for (TestClient* one : {&*client, &other})
        one->Change([](StoredPlayer& player) {
            player.Edit<EventWorldBoss>([](auto& event) { event.totalEventItem = 60; });
        });
    const auto board = client->Ask(WorldBossGetLeaderboardRequest{}).listCached;
    ASSERT_EQ(board.Count(), 2);
    auto& players = backend->Game().Players();
    players.Find(board.Get(2)->playfabId)->statistics["stage"] = 3001;  // he advances in the meantime
    Pass(8);
    for (const int place : {1, 2}) {
        int gems = 0;
        for (const auto& mail : players.Find(board.Get(place)->playfabId)->Section<UndefinedMails>().Mails)
            if (mail->Name == "UI_MAIL_WORLD_BOSS") gems += mail->GetPrimitiveInt("GE");
        EXPECT_EQ(gems, EventWorldBoss::GemsOfPlace(place));
    }
}

TEST_F(EventBossesTest, ComputerPlayersFillInALogWhatRealPlayersLeaveFree) {
    LogInWith(GameEventType::WorldBoss);
    client->Change([](StoredPlayer& player) { player.session[DefendingTeams::kPeakPower] = 400'000; });
    MakeComputerPlayers();
    EXPECT_TRUE(client->Ask(LunarBossGetBattleLogRequest{}).battleLogs.empty()) << "it has only just begun";
    Pass(1);
    EXPECT_EQ(Fight(0.1f), 0);
    const auto logs = client->Ask(WorldBossGetBattleLogRequest{}).battleLogs;
    EXPECT_EQ(logs.Count(), 20);
    EXPECT_EQ(std::ranges::count(logs, Record().id, [](const auto& log) { return log->playfabId; }), 1);
}

TEST_F(EventBossesTest, CrownsOfAnAbsentPlayerDoNotCountForTheNextEvent) {
    LogInWith(GameEventType::WorldBoss);
    EXPECT_EQ(Fight(100), 0);
    const Text crowns = Record().FindItem("ITEM_CROWN")->ItemInstanceId;
    client->connection.Stop();
    ASSERT_TRUE(Until([&] { return !Record().isOnline; }, [] {}));
    TestClient other(*this, "another device");
    ASSERT_EQ(other.Connect(), 0);
    other.Change([](StoredPlayer& player) {
        player.Edit<EventWorldBoss>([](auto& event) { event.totalEventItem = 400; });
    });
    Clock::SetUtcNow(now = now.AddDays(Schedule::kDaysOfRound));

    EXPECT_TRUE(other.Ask(WorldBossGetLeaderboardRequest{}).listCached.empty());
    EXPECT_EQ(other.Ask(WorldBossGetTotalItemRequest{}).totalItem, 0);
    EXPECT_TRUE(other.Ask(WorldBossGetBattleLogRequest{}).battleLogs.empty());
    Clock::SetUtcNow(now = now.AddDays(8));
    backend->Update();
    ASSERT_EQ(client->Connect(), 0);
    EXPECT_TRUE(client->known.RevokeItems.Contains(crowns)) << "he had them when he left";
    int gold = 0;
    for (const auto& mail : Record().Section<UndefinedMails>().Mails)
        if (mail->Name == "UI_HUB_WORLD_BOSS") gold += mail->GetPrimitiveInt("GO");
    EXPECT_EQ(gold, 100'000)
        << "of the server's first reward, also when the next event of the others is over";
}

TEST_F(EventBossesTest, ServerRewardsReachAllWhoHaveUnlockedTheWorldBoss) {
    for (const int stage : {1201, 101}) {
        LogInWith(GameEventType::WorldBoss);
        MakeComputerPlayers();
        client->Change([&](StoredPlayer& player) {
            player.statistics["stage"] = stage;
            player.SetSection(UndefinedMails{.Mails = kEmpty});
        });
        Pass(7);
        List<Text> mails = kEmpty;
        for (const auto& mail : Record().Section<UndefinedMails>().Mails) mails.push_back(mail->Name);
        EXPECT_EQ(mails.Contains("UI_HUB_WORLD_BOSS"), stage == 1201);
        EXPECT_FALSE(mails.Contains("UI_MAIL_WORLD_BOSS")) << "without a place nothing is paid for it";
    }
}

}  // namespace talvenor::backend
