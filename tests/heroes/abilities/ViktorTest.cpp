#include <gtest/gtest.h>

#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Viktor, StrikesOnceWhoStaysInHisTrap) {
    Battle battle({Hero("Viktor").Idle().At(2, 2).Level(12)}, {Dummy().At(2, 4).Level(130)});
    battle.Enemy()->SetRecovery(0);
    battle.Run(10.5f);
    EXPECT_EQ(Lost(battle.Enemy()), 0);
    battle.Run(2.1f);
    EXPECT_TRUE(battle.Enemy()->IsStunned());
    const float once = Lost(battle.Enemy());
    EXPECT_GT(once, 0);
    battle.Run(4);
    EXPECT_EQ(Lost(battle.Enemy()), once);
}

TEST(Viktor, SilencesWhoIsInHisStormAndNobodyElse) {
    Battle battle({Hero("Viktor").At(2, 1).Level(130).Fury(100)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    const Battle::Unit& victim = battle.Enemy();
    victim->Silent.ClearCurrentStats();
    battle.Run(1.5f);
    EXPECT_TRUE(victim->IsSilenced());
    EXPECT_GT(Lost(victim), 0);
    Displacement::Begin(victim, BoardGeometryHexagon::KPointFromGrid({0, 0}));
    Displacement::End(victim);
    battle.Run(0.2f);
    EXPECT_FALSE(victim->IsSilenced());
}

}  // namespace talvenor
