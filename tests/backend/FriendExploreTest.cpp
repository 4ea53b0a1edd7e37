#include <numeric>

#include "ComputerPlayers.h"
#include "Relations.h"
#include "TestClient.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/FriendExploreMessages.h"
#include "model/social/FriendExplore.h"

namespace talvenor::backend {
namespace {

/// Ann sends her friend Bob on quests. He is strong enough for all of them.
struct FriendExploreTest : BackendTest {
    TestClient ann{*this, "ann"}, bob{*this, "bob"};

    void SetUp() override {
        ASSERT_EQ(ann.Connect(), 0);
        ASSERT_EQ(bob.Connect(), 0);
        Change(ann, [&](StoredPlayer& player) { player.friends[Id(bob)] = FriendStatus::FRIEND; });
        Change(bob, [&](StoredPlayer& player) {
            player.friends[Id(ann)] = FriendStatus::FRIEND;
            player.statistics["powerCampaign"] = 1'000'000;
        });
    }

    static Text Id(const TestClient& one) { return one.id; }
    StoredPlayer& Kept(const TestClient& one) { return *backend->Game().Players().Find(Id(one)); }
    void Change(const TestClient& one, auto change) {
        backend->Game().Change(Kept(one), [&] { change(Kept(one)); });
    }
    FriendExplore Explore(const TestClient& one) { return Kept(one).Section<FriendExplore>(); }
    static int QuestId(std::string_view name) {
        for (const auto* quest : GameConfigManager::ConfigFriendExploreQuest->Records())
            if (quest->questName == name) return quest->id;
        throw std::runtime_error("no quest " + std::string(name));
    }
    int Send(const std::vector<std::string_view>& quests, const List<Text>& friends) {
        FriendExploreDispatchRequest request{.questId = kEmpty, .friendId = kEmpty};
        for (std::string_view quest : quests) {
            request.questId.push_back(QuestId(quest));
            request.friendId[QuestId(quest)] = friends;
        }
        return ann.ErrorOf(request);
    }
};

TEST_F(FriendExploreTest, AFriendGoesComesBackAndBringsSomethingOnce) {
    constexpr std::string_view kHunt = "UI_EXPLORE_MUSHROOM_HUNT";
    EXPECT_EQ(Send({kHunt}, kEmpty), Error::FRIEND_EXPLORE_POWER_TOO_LOW);
    EXPECT_EQ(Send({kHunt}, {"nobody"}), Error::NOT_A_FRIEND);
    EXPECT_EQ(Send({"UI_EXPLORE_WORLDS_EDGE"}, {Id(bob)}), Error::FRIEND_EXPLORE_ID_IN_VALID)
        << "she isn't there yet";
    EXPECT_EQ(Send({kHunt, "UI_EXPLORE_OLD_WELL"}, {Id(bob)}), Error::FRIEND_EXPLORE_COOL_DOWN)
        << "he can't be in two places";
    EXPECT_EQ(Explore(ann).friendExploreQuest[0]->dispatched, 0) << "nothing is half done";
    EXPECT_EQ(Send({kHunt}, {Id(bob)}), 0);

    const FriendExploreClaimRewardRequest claim{.questId = QuestId(kHunt)}, all{.collectAll = true};
    EXPECT_EQ(ann.ErrorOf(claim), Error::FRIEND_EXPLORE_COOL_DOWN);
    EXPECT_EQ(ann.ErrorOf(all), Error::FRIEND_EXPLORE_COLLECT_ALL_EMPTY);
    Clock::SetUtcNow(UtcTime::Tomorrow().AddSeconds(3 * 3600));
    const auto answer = ann.Ask(claim);
    ASSERT_EQ(answer.Header.Error, 0) << "he is still out when the next day brings new quests";
    EXPECT_GE(answer.reward->GetPrimitiveInt("GO"), 20000);
    EXPECT_EQ(Send({kHunt}, {Id(bob)}), 0) << "the new day's is there as well";
    Clock::SetUtcNow(UtcTime::Now().AddSeconds(3 * 3600));
    EXPECT_EQ(ann.ErrorOf(claim), 0);
    EXPECT_EQ(ann.ErrorOf(claim), Error::FRIEND_EXPLORE_HAD_CLAIMED);
}

TEST_F(FriendExploreTest, ABossIsFoughtOnceByEachWhoKnowsOfIt) {
    Change(ann, [&](StoredPlayer& player) {
        FriendExplore explore = Explore(ann);
        explore.bossChallengeInfo = {std::make_shared<BossChallenge>(
            BossChallenge{.playerId = Id(ann), .expiredAt = UtcTime::Now().AddSeconds(60), .bossId = 27})};
        player.SetSection(explore);
    });
    const FriendExploreBossStartBattleRequest begin{.bossId = 27};
    const FriendExploreBossBattleCompleteRequest end{
        .damage = 900'000'000, .bossId = 27, .playerId = Id(ann)};
    EXPECT_EQ(bob.ErrorOf(begin), Error::FRIEND_EXPLORE_BOSS_IN_VALID);
    EXPECT_TRUE(bob.Ask(FriendExploreOpenBossRequest{}).isChanged);
    EXPECT_FALSE(bob.Ask(FriendExploreOpenBossRequest{}).isChanged) << "he knows them all";
    for (TestClient* one : {&ann, &bob}) {
        EXPECT_EQ(one->ErrorOf(end), Error::FRIEND_EXPLORE_BATTLE_SESSION_NULL);
        EXPECT_EQ(one->ErrorOf(begin), 0);
        EXPECT_EQ(Explore(*one).dailyChallengeChances, 2) << "also if the player leaves the fight";
        const int gold = one->known.Currency.Get("GO");
        const auto reward = one->Ask(end).reward;
        ASSERT_TRUE(reward);
        EXPECT_GT(std::reduce(reward->ItemQuantities.begin(), reward->ItemQuantities.end()), 1)
            << "a draw for each of the 20 chests";
        EXPECT_GT(one->known.Currency.Get("GO"), gold);
        EXPECT_EQ(one->ErrorOf(begin), Error::FRIEND_EXPLORE_BOSS_IN_VALID) << "once";
        EXPECT_EQ(Explore(*one).dailyChallengeChances, 2);
    }
}

TEST_F(FriendExploreTest, AFightThatHasBegunCountsAlsoOverMidnight) {
    Clock::SetUtcNow(DateTime::Of(2030, 5, 6, 23, 59));
    Change(ann, [&](StoredPlayer& player) {
        player.Edit<FriendExplore>([&](auto& explore) {
            explore.bossChallengeInfo = {std::make_shared<BossChallenge>(
                BossChallenge{.playerId = Id(bob), .expiredAt = UtcTime::Tomorrow(), .bossId = 27})};
        });
    });
    EXPECT_EQ(ann.ErrorOf(FriendExploreBossStartBattleRequest{.bossId = 27}), 0);
    Clock::SetUtcNow(DateTime::Of(2030, 5, 7, 0, 1));
    EXPECT_EQ(ann.ErrorOf(FriendExploreBossBattleCompleteRequest{.bossId = 27, .playerId = Id(bob)}), 0);
    EXPECT_EQ(Explore(ann).dailyChallengeChances, 3) << "it has taken one of yesterday's chances";
    EXPECT_EQ(ann.ErrorOf(FriendExploreBossStartBattleRequest{.bossId = 27}),
              Error::FRIEND_EXPLORE_BOSS_IN_VALID);
}

}  // namespace
}  // namespace talvenor::backend
