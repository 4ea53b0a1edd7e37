#include <gtest/gtest.h>

#include "model/config/ConfigFriendExploreQuest.h"
#include "model/config/GameConfigManager.h"
#include "social/explore/ExploreQuests.h"

namespace talvenor {
namespace {

/// At the first stage two quests are open; the second one asks for more.
struct ExploreQuestsTest : testing::Test {
    FriendExplore explore{.friendExploreQuest = kEmpty};
    int failed = 0, hard = 0, easy = 0;

    ExploreQuestsTest() {
        GameConfigManager::LoadAll();
        for (const auto* record : GameConfigManager::ConfigFriendExploreQuest->Records())
            explore.friendExploreQuest.push_back(std::make_shared<FriendExploreQuest>(
                FriendExploreQuest{.questId = record->id, .friendsDispatched = kEmpty}));
        easy = Needs(1), hard = Needs(2);
    }
    static int Needs(int quest) {
        return static_cast<int>(
            GameConfigManager::ConfigFriendExploreQuest->GetConfigById(quest)->powerRequired);
    }
    /// Makes friends a, b, c... with these powers; returns who goes where.
    std::string Distribute(const std::vector<int>& powers) {
        PFFriend::List friends;
        for (int power : powers) {
            friends.push_back({.FriendPlayFabId = std::string(1, static_cast<char>('a' + friends.size()))});
            friends.back().Statistics["powerCampaign"] = power;
        }
        std::string plan;
        for (const auto& [quest, sent] : ExploreQuests::Distribute(explore, 101, friends, failed)) {
            plan += std::to_string(quest->id) + ":";
            for (const FriendInfo& info : sent) plan += info.FriendPlayFabId;
            plan += " ";
        }
        return plan;
    }
};

TEST_F(ExploreQuestsTest, HardQuestsTakeTheStrongestAndLeaveWhomTheyDontNeed) {
    EXPECT_EQ(Distribute({easy, hard, 1}), "2:b 1:a ");
    EXPECT_EQ(Distribute({easy, hard - easy, 1}), "2:ab ") << "together they are enough";
    EXPECT_EQ(failed, 1);
    EXPECT_EQ(Distribute({easy, 1, 1, 1}), "1:a ") << "who isn't enough for one goes on the next";
    EXPECT_EQ(Distribute({easy / 3, easy / 3, easy / 3 - 9, easy / 3 - 9}), "") << "three at most";
    EXPECT_EQ(failed, 2);
    EXPECT_EQ(Distribute({}), "");
}

TEST_F(ExploreQuestsTest, FriendsAreBusyUntilTheirQuestIsClaimed) {
    FriendExploreQuest& quest = *explore.friendExploreQuest[1];
    quest.dispatched = 1;
    quest.friendsDispatched = {"a"};
    EXPECT_EQ(Distribute({hard, easy}), "1:b ");
    quest.isClaimedReward = true;
    EXPECT_EQ(Distribute({hard, easy}), "1:a ");
    EXPECT_EQ(failed, 0);
}

}  // namespace
}  // namespace talvenor
