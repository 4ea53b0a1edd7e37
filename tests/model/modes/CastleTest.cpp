#include <gtest/gtest.h>

#include "model/modes/Castle.h"

namespace talvenor {
namespace {

std::shared_ptr<BattleHeroInfo> Hero(int id, HeroStatus status = HeroStatus::ALIVE) {
    return std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = id, .status = status});
}

TEST(Castle, TheReserveTakesThePlacesThatAreFree) {
    Castle castle;
    castle.SetDefenseTeam({{0, HeroTeam{{1, Hero(11)}, {2, Hero(12, HeroStatus::DIED)}}},
                           {1, HeroTeam{{1, Hero(13, HeroStatus::DIED)}}}});
    EXPECT_EQ(castle.defenseTeam.Count(), 1) << "nobody is left of the second team";
    castle.SetSubDefenseTeam({{0, HeroTeam{{1, Hero(21)}, {2, Hero(22)}}}, {2, HeroTeam{{5, Hero(23)}}}});
    castle.FillDefTeamWithSub();
    EXPECT_EQ(castle.GetListDefenseHeroId(false), (List<int>{11, 22, 23}));
    EXPECT_EQ(castle.GetListDefenseHeroId(true), (List<int>{21, 22, 23}));
}

}  // namespace
}  // namespace talvenor
