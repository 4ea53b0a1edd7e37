#include <gtest/gtest.h>

#include "battle/units/BaseController.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Lionidas, IsFasterWhileHisPreyIsBadlyHurt) {
    Battle battle({Hero("Lionidas").Idle().Level(130)}, {Dummy().Level(130)});
    const auto speedAt = [&](float hp) {
        battle.Mine()->Controller().SetTarget(battle.Enemy());
        battle.Enemy()->SetCurrentHp(hp * static_cast<float>(battle.Enemy()->MaxHP()));
        battle.Run(0.4f);
        return battle.Mine()->AttackSpeed();
    };
    const float calm = speedAt(1);
    EXPECT_NEAR(speedAt(0.5f), calm * 1.25f, 0.01f);
    EXPECT_NEAR(speedAt(0.2f), calm * 1.75f, 0.01f);
    EXPECT_NEAR(speedAt(0.9f), calm, 0.01f);
}

}  // namespace talvenor
