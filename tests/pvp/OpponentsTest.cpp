#include <gtest/gtest.h>

#include "events/sigils/SigilOpponents.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/KeyEvent.h"
#include "model/events/ItemEvents.h"
#include "pvp/ArenaOpponents.h"
#include "pvp/TournamentOpponents.h"

namespace talvenor {
namespace {

struct OpponentsTest : testing::Test {
    ClientDataPlayer me{"me"};
    ArenaOpponents arena{nullptr};
    TournamentOpponents tournament{nullptr};

    OpponentsTest() {
        GameConfigManager::LoadAll();
        me.Statistic.Server = 1;
        me.Statistic.PowerArena = 1000;
    }

    struct Row {
        const char* id;
        int value, power, points = 0;
    };
    static PlayerBoards::Page Page(std::initializer_list<Row> rows) {
        PlayerBoards::Page page = kEmpty;
        for (const Row& row : rows) {
            auto entry = std::make_shared<PlayerLeaderboardEntry>(
                PlayerLeaderboardEntry{.PlayFabId = row.id, .StatValue = row.value});
            entry->Statistics["server"] = 1;
            entry->Statistics["powerArena"] = row.power;
            entry->Statistics["ladderPoint"] = row.points;
            page.push_back(entry);
        }
        return page;
    }
    std::string Offered() {
        arena.Offer();
        std::string ids;
        for (const ArenaPlayerData& one : arena.Offered()) ids += std::string(one.player.id) + " ";
        return ids;
    }

    std::vector<int> Ladder(int own, std::initializer_list<int> others) {
        me.Statistic.TournamentPoint = own;
        PFDataManager::Board board = kEmpty;
        for (int points : others)
            board.push_back(std::make_shared<CacheLeaderboardEntry>(
                CacheLeaderboardEntry{.PlayFabId = "p", .StatValue = points}));
        tournament.ReadBoard(board, me);
        tournament.LoadBotOpponent(me);
        tournament.Offer();
        std::vector<int> offered;  // their points; negative for bots
        for (const TournamentPlayerData& one : tournament.Offered())
            offered.push_back(one.isBot ? -one.tournamentPoint : one.tournamentPoint);
        return offered;
    }
};

TEST_F(OpponentsTest, TheArenaOffersTheLadderFromBothEndsInTurns) {
    arena.ReadLadder(Page({{"me", 100, 1000},
                           {"a", 90, 900},
                           {"b", 80, 900},
                           {"c", 70, 900},
                           {"d", 60, 900},
                           {"e", 50, 900},
                           {"f", 40, 900},
                           {"g", 30, 900}}),
                     me);
    EXPECT_EQ(Offered(), "a b e f g ");
    EXPECT_EQ(arena.Left(), 2u);
}

TEST_F(OpponentsTest, BeginnersMeetNobodyWhoIsTwiceAsStrong) {
    const auto page = Page({{"none", 90, 0}, {"twice", 80, 2000}, {"more", 70, 2001}, {"unranked", 0, 900}});
    me.Statistic.Stage = 1499;
    arena.ReadLadder(page, me);
    EXPECT_EQ(Offered(), "twice ");
    me.Statistic.Stage = 1500;
    arena.ReadLadder(page, me);
    EXPECT_EQ(Offered(), "twice more ");
}

TEST_F(OpponentsTest, TheBoardOfPowersFillsFreePlacesWithNewPlayers) {
    arena.ReadLadder(Page({{"a", 90, 900}}), me);
    EXPECT_EQ(Offered(), "a ");
    const auto page = Page({{"a", 900, 900, 90}, {"b", 900, 900, 95}, {"me", 900, 900, 90}});
    page[1]->Statistics["server"] = 2;
    EXPECT_FALSE(arena.ReadPowerBoard(page, me)) << "one is offered already, one plays elsewhere";
    page[1]->Statistics["server"] = 1;
    EXPECT_TRUE(arena.ReadPowerBoard(page, me));
    EXPECT_EQ(Offered(), "b a ");
}

TEST_F(OpponentsTest, TheTournamentOffersThoseJustAboveAndBotsWhereNobodyStands) {
    using Points = std::vector<int>;
    EXPECT_EQ(Ladder(250, {}), Points({-253, -252, -251}));
    EXPECT_EQ(Ladder(250, {254, 250, 249}), Points({-253, -252, -251})) << "out of reach";
    EXPECT_EQ(Ladder(250, {251, 253}), Points({253, 251})) << "somebody stands where the bot would";
    EXPECT_EQ(Ladder(250, {252, 252, 252, 252}), Points({252, 252, 252}));
    EXPECT_EQ(Ladder(398, {}), Points({-400, -399}));
}

TEST_F(OpponentsTest, SigilsAreWonFromThoseWhoAreNotStrongerAndNew) {
    SigilOpponents sigils{nullptr};
    const auto page = Page({{"strong", 1001, 0}, {"me", 1000, 0}, {"even", 1000, 0}, {"weak", 10, 0}});
    const auto found = [&](int power, int powerOfCampaign, const List<Text>& matched) {
        me.Statistic.PowerLostSigil = power;
        me.Statistic.PowerCampaign = powerOfCampaign;
        me.Data.KeyEvent->lostSigil->listOpponentIdMatched = matched;
        sigils.RemoveOpponents(page, me);
        std::string ids;
        for (const auto& one : sigils.Candidates()) ids += std::string(one->PlayFabId) + " ";
        return ids;
    };
    EXPECT_EQ(found(1000, 0, {}), "even weak ");
    EXPECT_EQ(found(1000, 0, {"weak"}), "even ");
    EXPECT_EQ(found(0, 500, {}), "weak ") << "his campaign's team will fight";
    EXPECT_EQ(found(1000, 0, {"weak", "even"}), "strong even weak ") << "better than nobody";
}

}  // namespace
}  // namespace talvenor
