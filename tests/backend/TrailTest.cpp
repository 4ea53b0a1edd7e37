#include "ComputerPlayers.h"
#include "Relations.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigLostTreasure.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/items/CustomItemReward.h"
#include "model/items/GiftPack.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/net/messages/FormationMessages.h"
#include "model/net/messages/FriendMessages.h"
#include "model/net/messages/LeaderboardMessages.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "model/social/GiftMails.h"

namespace talvenor::backend {

struct TrailTest : BackendTest {
    DateTime now = DateTime::Of(2030, 5, 7, 12, 0);
    std::optional<TestClient> client;

    TrailTest() {
        Clock::SetUtcNow(now);
        client.emplace(*this);
        EXPECT_EQ(client->Connect(), 0);
        client->Change([](StoredPlayer& player) {
            player.statistics["stage"] = 1201;
            player.currencies["GE"] = 500;
        });
    }
    void Pass(double seconds) {
        Clock::SetUtcNow(now = now.AddSeconds(seconds));
        backend->Update();
    }
    static StoredPlayer& RecordOf(TestClient& one) {
        return *one.test.backend->Game().Players().Find(one.id);
    }
    static TrailAscensionInfo Trail(TestClient& one) { return RecordOf(one).Section<TrailAscensionInfo>(); }
    static void Edit(TestClient& one, auto change) {
        one.Change([&](StoredPlayer& player) {
            player.Edit<TrailAscensionInfo>([&](auto& trail) { change(trail); });
        });
    }
    static TrailAscensionCompletedBattleResponse Win(TestClient& one, int floor, List<int> completed = kEmpty,
                                                     const Text& helped = {}) {
        EXPECT_EQ(one.ErrorOf(TrailAscensionStartBattleRequest{.floor = floor, .isHelp = !helped.empty()}),
                  0);
        return one.Ask(TrailAscensionCompletedBattleRequest{.floor = floor,
                                                            .completedQuest = std::move(completed),
                                                            .logInfo = std::make_shared<PFBattleLogInfo>(),
                                                            .playerBeHelp = helped});
    }
    /// Returns the rewards for winning these floors in this month.
    static GiftPack Bronze(std::initializer_list<int> floors) {
        GiftPack gift;
        for (const int floor : floors) {
            const auto& reward =
                GameConfigManager::ConfigTrailAscension->GetListRewardsByFloor(floor)->rewards[0];
            gift.AddItems({{reward.itemId, reward.numReward}});
        }
        return gift;
    }
    static std::string Contents(const GiftPack* gift) {
        return gift ? ToJson(GiftPack{.PrimitiveInts = gift->PrimitiveInts,
                                      .Items = gift->Items,
                                      .ItemQuantities = gift->ItemQuantities})
                    : "nothing";
    }
    /// Returns the rewards of a past month that have come by mail.
    std::string Left() {
        for (const auto& mail : RecordOf(*client).Section<UndefinedMails>().Mails)
            if (mail->Name == "UI_HUB_TRAIL_ASCENSION") return Contents(&*mail);
        return "nothing";
    }
    int Gems() { return RecordOf(*client).currencies.Get("GE"); }
};

TEST_F(TrailTest, FloorsFollowOneAnotherAndTheUpperOnesTheCalendar) {
    EXPECT_EQ(client->ErrorOf(TrailAscensionStartBattleRequest{.floor = 2}),
              Error::TRAIL_ASCENSION_FLOOR_NOT_UNLOCK);
    EXPECT_EQ(client->ErrorOf(TrailAscensionCompletedBattleRequest{.floor = 1}), Error::BATTLE_END_INVALID);
    EXPECT_EQ(client->ErrorOf(TrailAscensionStartBattleRequest{.floor = 1}), 0);
    EXPECT_EQ(client->ErrorOf(TrailAscensionCompletedBattleRequest{.floor = 9}), Error::BATTLE_END_INVALID);
    EXPECT_EQ(Trail(*client).currentFloorUnlocked, 1) << "another floor than begun";
    Win(*client, 1);
    EXPECT_EQ(Trail(*client).currentFloorUnlocked, 2);

    Edit(*client, [](auto& trail) { trail.currentFloorUnlocked = 11; });
    EXPECT_EQ(client->ErrorOf(TrailAscensionStartBattleRequest{.floor = 11}),
              Error::TRAIL_ASCENSION_FLOOR_NOT_OPEN);
    Pass(6 * 86400.0);
    EXPECT_EQ(client->ErrorOf(TrailAscensionStartBattleRequest{.floor = 11}), 0) << "a week after the first";
    Pass(30 * 86400.0);
    EXPECT_EQ(Trail(*client).currentFloorUnlocked, 1) << "a new month";
}

TEST_F(TrailTest, EachChestIsEarnedAndOpenedOnce) {
    const auto claim = [&](int reward) {
        return client->Ask(TrailAscensionClaimFloorRewardRequest{.floor = 1, .typeReward = reward});
    };
    EXPECT_EQ(claim(0).Header.Error, Error::TRAIL_ASCENSION_FLOOR_REWARD_NOT_UNLOCK);
    const auto answer = Win(*client, 1, {2, 2, 7});
    EXPECT_EQ(answer.listQuestCompleted.Get(1), (List<int>{0, 2})) << "no kinds that the floor doesn't have";
    EXPECT_EQ(RecordOf(*client).Statistic("TrailAscension_Leaderboard"), 2);
    EXPECT_TRUE(claim(2).giftPack);
    EXPECT_EQ(claim(2).Header.Error, Error::TRAIL_ASCENSION_FLOOR_REWARD_CLAIMED);
    EXPECT_EQ(claim(1).Header.Error, Error::TRAIL_ASCENSION_FLOOR_REWARD_NOT_UNLOCK);
    EXPECT_EQ(claim(3).Header.Error, Error::TRAIL_ASCENSION_FLOOR_REWARD_NULL);
    EXPECT_EQ(Win(*client, 1).listQuestCompleted.Get(1), (List<int>{0, 2})) << "earned before";

    Win(*client, 2);
    const GiftPack first = Bronze({1}), second = Bronze({2});
    Pass(25 * 86400.0);
    EXPECT_EQ(Contents(&*claim(0).giftPack), Contents(&first)) << "the old month's, in the new one";
    Pass(5 * 86400.0);
    EXPECT_EQ(Left(), Contents(&second)) << "what it has left comes by mail";
}

TEST_F(TrailTest, UltimateRewardsAreAsTheTableHasThem) {
    using Choices = Map<int, std::shared_ptr<CustomItemReward>>;
    const auto choose = [&](int id, const char* item) {
        return client->ErrorOf(TrailAscensionUpdateItemRewardRequest{
            .choiceItems = Choices{{id, std::make_shared<CustomItemReward>(item, 1'000'000)}}});
    };
    EXPECT_EQ(choose(1, "GE"), Error::TRAIL_ASCENSION_ULTI_REWARD_NULL);
    EXPECT_EQ(choose(1, "LEGENDARY_SOULSTONE"), 0);
    EXPECT_EQ(choose(4, "LEGENDARY_SOULSTONE"), 0) << "chosen before its stage is reached";
    EXPECT_EQ(client->ErrorOf(TrailAscensionClaimUltiRewardRequest{}),
              Error::TRAIL_ASCENSION_ULTI_REWARD_NOT_UNLOCK);
    Edit(*client, [](auto& trail) { trail.currentFloorUnlocked = 21; });
    const auto answer = client->Ask(TrailAscensionClaimUltiRewardRequest{});
    ASSERT_TRUE(answer.giftPack);
    EXPECT_EQ(answer.giftPack->ItemQuantities, List<int>{60});
    EXPECT_EQ(answer.listUltiRewardsClaimed, List<int>{1});
    EXPECT_EQ(client->ErrorOf(TrailAscensionClaimUltiRewardRequest{}),
              Error::TRAIL_ASCENSION_ULTI_REWARD_EMPTY_SLOT)
        << "the second is open, but nothing is chosen";
}

TEST_F(TrailTest, FriendsWinFloorsForEachOther) {
    TestClient friendly(*this, "another device");
    ASSERT_EQ(friendly.Connect(), 0);
    const Text me = RecordOf(*client).id, other = RecordOf(friendly).id;
    client->Change([&](StoredPlayer& player) { player.friends[other] = FriendStatus::FRIEND; });
    friendly.Change([&](StoredPlayer& player) { player.friends[me] = FriendStatus::FRIEND; });

    const int gems = Gems();
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 1}), 0);
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 1}),
              Error::TRAIL_ASCENSION_SENT_HELP_ALREADY);
    EXPECT_EQ(Gems(), gems - 100);
    Win(friendly, 1, {1, 2}, me);
    EXPECT_EQ(RecordOf(friendly).currencies.Get("FP"), 10);
    EXPECT_EQ(Trail(friendly).currentFloorUnlocked, 1) << "it was not his own";
    TrailAscensionInfo mine = Trail(*client);
    EXPECT_EQ(mine.currentFloorUnlocked, 2);
    EXPECT_EQ(mine.listRewardsUnlocked.Get(1), List<int>{0});
    ASSERT_EQ(mine.listHelpReceived.Count(), 1);
    EXPECT_EQ(mine.listHelpReceived[0]->playFabId, other);

    // A player who is faster than his friends gets his gems back, and they hear of it.
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 2}), 0);
    EXPECT_EQ(friendly.ErrorOf(TrailAscensionStartBattleRequest{.floor = 2, .isHelp = true}), 0);
    EXPECT_TRUE(Win(*client, 2).isRefund);
    EXPECT_EQ(Gems(), gems - 100);
    EXPECT_EQ(friendly.ErrorOf(TrailAscensionCompletedBattleRequest{.floor = 2, .playerBeHelp = me}),
              Error::TRAIL_ASCENSION_FINISHED_FLOOR_ALREADY);
    EXPECT_FALSE(Win(*client, 2).isRefund) << "only once";

    const auto logs = friendly.Ask(GetTrailAscensionLogCacheRequest{.floor = 2}).battleLogs;
    ASSERT_EQ(logs.Count(), 1);
    EXPECT_EQ(logs[0]->opponentId, me);

    // When a friendship ends the call for help disappears, even if the friend is away.
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 3}), 0);
    EXPECT_EQ(Trail(friendly).listHelpRequest.Count(), 1);
    friendly.connection.Stop();
    EXPECT_EQ(client->ErrorOf(FriendRemoveRequest{.friendId = other}), 0);
    EXPECT_TRUE(Trail(friendly).listHelpRequest.empty());
}

TEST_F(TrailTest, AbsentPlayersLeaveTheLeaderboardInANewMonth) {
    Win(*client, 1);
    client->connection.Stop();
    TestClient other(*this, "another device");
    ASSERT_EQ(other.Connect(), 0);
    const auto winners = [&] {
        const auto board = other.Ask(GetLeaderboardCacheRequest{}).data.Get("TrailAscension_Leaderboard");
        const auto logs = other.Ask(GetTrailAscensionLogCacheRequest{.floor = 1}).battleLogs;
        return std::pair(board.Count(), logs.Count());
    };
    Pass(29 * 86400.0);
    EXPECT_EQ(winners(), std::pair(1, 1)) << "until the 6th";
    Pass(86400);
    EXPECT_EQ(winners(), std::pair(0, 0));
}

TEST_F(TrailTest, EnemiesSuitTheBestHeroesAPlayerHasHad) {
    const auto train = [&](int level) {
        client->Change([&](StoredPlayer& player) {
            for (auto& [id, item] : player.items)
                if (item.ItemClass == "Hero") item.SetInt("lv", level);
        });
        return Trail(*client).enemyPowerRating;
    };
    client->Change([](StoredPlayer& player) { player.AddItem("hero_Ares"); });
    const int before = Trail(*client).enemyPowerRating, power = train(100);
    EXPECT_GT(power, before);
    EXPECT_EQ(client->ErrorOf(SetupFormationRequest{.gameMode = GameMode::CAMPAIGN,
                                                    .heroes = {{0, client->Hero("hero_Kha")}}}),
              0);
    EXPECT_EQ(Trail(*client).enemyPowerRating, power) << "whoever is in the campaign's team";
    EXPECT_EQ(train(1), power) << "he could train them again after the first floor";
}

/// Otherwise the ultimate rewards would need no fight.
TEST_F(TrailTest, ComputerPlayersDoNotHelpOnTheLastFloor) {
    MakeComputerPlayers();
    Pass(7 * 86400.0);
    Edit(*client, [](auto& trail) { trail.currentFloorUnlocked = TrailAscensionInfo::kTop; });
    const int gems = Gems();
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = TrailAscensionInfo::kTop}), 0);
    Pass(600);
    EXPECT_EQ(Trail(*client).currentFloorUnlocked, TrailAscensionInfo::kTop);
    EXPECT_EQ(Gems(), gems) << "the call costs nothing";
}

/// A refunded call doesn't count as spent in the event that asks players to spend gems.
TEST_F(TrailTest, HelpThatNobodyCanGiveCostsNothing) {
    const auto* event = ConfigEvent::GetEvent(GameEventType::The_Lost_Treasure);
    Pass((event->dtActiveAt - now).TotalSeconds() - 60);
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 1}), 0);
    Pass(120);
    client->Change([](StoredPlayer& player) { player.CountAction("SPEND_GEM", 30); });
    const auto spent = [&] {
        int gems = 0;
        for (const auto* slot : GameConfigManager::ConfigLostTreasure->Records())
            if (slot->keyQuest == "SPEND_GEM")
                gems += RecordOf(*client).Section<EventTheLostTreasure>().questProgress.Get(slot->idx);
        return gems;
    };
    EXPECT_EQ(spent(), 30);
    Pass(600);
    const int gems = Gems();
    for (int call = 0; call < 2; ++call) {
        EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 1}), 0);
        EXPECT_EQ(Gems(), gems - 100);
        EXPECT_EQ(spent(), 130);
        Pass(600);
        EXPECT_EQ(Gems(), gems);
        EXPECT_EQ(spent(), 30) << "the first call was paid before the event";
    }
}

TEST_F(TrailTest, BlockedPlayersCannotCallOrHelp) {
    MakeComputerPlayers();
    Pass(60);
    const auto calls = Trail(*client).listHelpRequest;
    ASSERT_EQ(calls.Count(), 2);
    EXPECT_EQ(client->ErrorOf(FriendBlockRequest{.friendId = calls[0]->playFabId}), 0);
    ASSERT_EQ(Trail(*client).listHelpRequest.Count(), 1);
    EXPECT_EQ(Trail(*client).listHelpRequest[0]->playFabId, calls[1]->playFabId);

    client->Change([&](StoredPlayer& player) {
        for (int number = 1; number <= ComputerPlayers::kCount; ++number)
            player.friends[ComputerPlayers::Find(backend->Game().Players(), 1, number)->id] =
                FriendStatus::BLOCKED;
    });
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 1}), 0);
    Pass(24 * 60 * 60);
    EXPECT_TRUE(Trail(*client).listHelpRequest.empty());
    EXPECT_EQ(Trail(*client).currentFloorUnlocked, 1);
}

TEST_F(TrailTest, ComputerPlayersHelpAndCall) {
    MakeComputerPlayers();
    Pass(60);
    const auto calls = Trail(*client).listHelpRequest;
    ASSERT_EQ(calls.Count(), 2);
    for (const auto& call : calls)
        EXPECT_GT(backend->Game().Players().Find(call->playFabId)->Statistic("stage"), 804) << "the trail's";
    Win(*client, calls[0]->floorToHelp, {}, calls[0]->playFabId);
    EXPECT_EQ(Trail(*client).listHelpRequest.Count(), 1);
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 1}), 0);
    Pass(60);
    EXPECT_EQ(Trail(*client).currentFloorUnlocked, 1) << "nobody is that fast";
    Pass(600);
    EXPECT_EQ(Trail(*client).currentFloorUnlocked, 2);
    EXPECT_FALSE(client->Ask(GetTrailAscensionLogCacheRequest{.floor = 1}).battleLogs.empty());

    // Even the strongest player gets help.
    client->Change([](StoredPlayer& player) { player.statistics["powerCampaign"] = 1'000'000'000; });
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 2}), 0);
    Pass(600);
    EXPECT_EQ(Trail(*client).currentFloorUnlocked, 3);

    // Computer players replace their calls each day, but help that has begun still counts.
    const auto last = Trail(*client).listHelpRequest[0];
    EXPECT_EQ(client->ErrorOf(TrailAscensionStartBattleRequest{.floor = last->floorToHelp, .isHelp = true}),
              0);
    Pass(24 * 60 * 60);
    EXPECT_EQ(client->ErrorOf(TrailAscensionCompletedBattleRequest{.floor = last->floorToHelp,
                                                                   .playerBeHelp = last->playFabId}),
              0);

    // Help that was called still counts, even if the player only comes back in the next month.
    EXPECT_EQ(client->ErrorOf(TrailAscensionSendHelpRequest{.floor = 3}), 0);
    const GiftPack won = Bronze({1, 2, 3});
    Pass(30 * 86400.0);
    EXPECT_EQ(Left(), Contents(&won));
}

}  // namespace talvenor::backend
