#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(SyllaBear, RagesForLongerWithEveryKill) {
    for (const int kills : {0, 2}) {
        Battle battle({Hero("SyllaBear").At(2, 2).Level(12).Fury(100)}, {Dummy().Level(130)});
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Run(1);
        EXPECT_EQ(battle.Mine()->AttackRange(), 2);
        for (int i = 0; i < kills; ++i) battle.Mine()->OnKill(battle.Mine(), battle.Enemy());
        battle.Run(9);
        EXPECT_EQ(battle.Mine()->AttackRange(), kills ? 2 : 1);
        battle.Run(4);
        EXPECT_EQ(battle.Mine()->AttackRange(), 1);
    }
}

TEST(SyllaBear, IsStillABearWhenHeIsRevivedInTime) {
    Battle battle({Hero("SyllaBear").At(2, 2).Level(12).Fury(100), Dummy()}, {Dummy().Level(130)});
    battle.Run(1);
    Kill(battle.Mine());
    battle.Run(1);
    EXPECT_EQ(battle.Mine()->AttackRange(), 2);
    battle.Run(7);
    EXPECT_EQ(battle.Mine()->AttackRange(), 1);
}

TEST(SyllaBear, HasSparksLeapAfterEnoughBlows) {
    Battle battle({Hero("SyllaBear").Idle().Level(130)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130)});
    const float calm = battle.Mine()->AttackSpeed();
    for (int blow = 1; blow <= 8; ++blow) {
        EXPECT_EQ(Lost(battle.Enemy(1)), 0);
        Strike(battle.Mine(), battle.Enemy());
        battle.Run(0.5f);
        EXPECT_NEAR(battle.Mine()->AttackSpeed(), calm * (1 + 0.04f * static_cast<float>(blow)), 0.01f);
    }
    EXPECT_GT(Lost(battle.Enemy(1)), 0);
}

}  // namespace talvenor
