#include <gtest/gtest.h>

#include "heroes/abilities/Leoric.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Leoric, SendsHisCurseFromWhereItsBearerFell) {
    Battle battle({Hero("Leoric").Idle().At(0, 0)}, {Dummy().At(2, 4)});
    auto& curse = battle.Make<LeoricCurseProjectileAction>();
    curse.actionWhenHitEnemies = {&battle.Make<Tally>()};
    curse.kind.Speed = 4;
    Tally::count = 0;
    const Vector3 near = battle.Enemy()->Position() + Vector3{2, 0, 0};
    curse.ActWithStartPosition(battle.Mine(), {battle.Enemy()}, near, {});
    for (int step = 0; step < 50; ++step) curse.DoUpdate(battle.Mine(), {battle.Enemy()}, 1.0f / 60, {});
    EXPECT_EQ(Tally::count, 1) << "it would still be on its way from him";
    EXPECT_TRUE(curse.IsCompleted);
    curse.Reset();
}

}  // namespace talvenor
