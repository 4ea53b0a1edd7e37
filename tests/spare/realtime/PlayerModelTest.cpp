/*
 * Checks when a player's figures announce a change, and how the player list treats known, unknown
 * and own players.
 */
#include <gtest/gtest.h>

#include "spare/realtime/PlayerModel.h"

namespace talvenor {
namespace {

TEST(PlayerStatistics, TellsOnlyOfChanges) {
    PlayerStatistics statistics;
    std::vector<int> told;
    statistics.RankPointChanged.Add([&](int value) { told.push_back(value); });
    for (int value : {5, 5, -3, 0}) statistics.SetRankPoint(value);
    // The repeated 5 is silent, -3 is not announced as such, and 0 is announced once.
    EXPECT_EQ(told, (std::vector{5, 0}));
}

TEST(ZKPlayersManager, RemembersWhomItMet) {
    ZKPlayersManager players;
    ZKPlayersManager::CreatePlayerMe("me", "Ada", "", "");
    EXPECT_EQ(players.GetPlayerNameByID("me"), "Ada");
    EXPECT_EQ(players.GetPlayerNameByID("abc"), "dummy_abc");
    EXPECT_EQ(players.GetPlayerModelByID("abc"), players.GetPlayerModelByID("abc"));
    EXPECT_EQ(players.GetPlayerModelByID(""), nullptr);
    ZKPlayersManager::PlayerMe->Statistics.SetLevel(7);
    ZKPlayersManager::PlayerMe->Currency.SetGold(7);
    // Resets the figures of the own player but keeps the object.
    players.ClearData();
    EXPECT_EQ(ZKPlayersManager::PlayerMe->Statistics.Level(), 1);
    EXPECT_EQ(ZKPlayersManager::PlayerMe->Currency.Gold(), 0);
    // PlayerMe is static and would otherwise outlive this test.
    ZKPlayersManager::PlayerMe = nullptr;
}

}  // namespace
}  // namespace talvenor
