#include <gtest/gtest.h>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/KMathf.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Vy, RushesThroughEverybodyUnlessSheIsStopped) {
    for (const bool isStopped : {false, true}) {
        Battle battle({Hero("Vy").At(2, 0).Level(130).Fury(100)},
                      {Dummy().At(2, 3).Level(130), Dummy().At(2, 6).Level(130)});
        const Battle::Unit& vy = battle.Mine();
        vy->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Run(0.45f);
        if (isStopped) vy->DoStun(std::make_shared<CCValueTimer>(0.3f), battle.Enemy());
        battle.Run(1);
        EXPECT_EQ(Lost(battle.Enemy(1)) > 300, !isStopped);
        EXPECT_EQ(battle.Enemy(1)->IsStunned(), !isStopped);
        if (!isStopped) EXPECT_GT(Lost(battle.Enemy(0)), 50);
        battle.Run(1.5f);
        EXPECT_FALSE(vy->IsPerformming());
        EXPECT_TRUE(
            KMathf::InRange(vy->GridPoint(), BoardGeometryHexagon::KGridFromPoint(vy->Position()), 0));
        EXPECT_EQ(battle.errors, "");
    }
}

TEST(Vy, GrowsUpToALimitAndCantBeHeldInTheEnd) {
    Battle battle({Hero("Vy").Idle().Level(130)}, {Dummy()});
    const int born = battle.Mine()->MaxHP();
    battle.Run(10.5f);
    EXPECT_NEAR(battle.Mine()->MaxHP(), static_cast<float>(born) * 1.1f, 10);
    EXPECT_FALSE(battle.Mine()->IsImmuned());
    battle.Run(30);
    EXPECT_NEAR(battle.Mine()->MaxHP(), static_cast<float>(born) * 1.25f, 20);
    EXPECT_TRUE(battle.Mine()->IsImmuned());
}

}  // namespace talvenor
