#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(Dinger, FiresOneMoreForEveryOtherMachine) {
    const auto hurt = [](const char* ally) {
        Battle battle({Hero("Dinger").At(2, 2).Level(130).Fury(100), Hero(ally).Idle(), Hero(ally).Idle()},
                      {Dummy().Level(130).At(2, 4)});
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Enemy()->SetRecovery(0);
        battle.Run(5);
        return Lost(battle.Enemy());
    };
    EXPECT_NEAR(hurt("Bomber") / hurt("Bram"), 9.0f / 7, 0.05f);
}

TEST(Dinger, RedirectsHisRocketsWhenTheirTargetFalls) {
    Battle battle({Hero("Dinger").At(2, 2).Level(130).Fury(100), Dummy()},
                  {Dummy().Level(130).At(2, 4), Dummy().Level(130).At(4, 5)}, 3);
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    battle.Run(0.8f);
    const int first = Lost(battle.Enemy(0)) > 0 ? 0 : 1;
    for (int i : {0, 1}) EXPECT_EQ(Lost(battle.Enemy(i)), 0) << "they are still in the air";
    const Battle::Unit fallen = battle.Enemy(first), other = battle.Enemy(1 - first);
    fallen->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    battle.Run(3);
    EXPECT_GT(Lost(other), 400);
    EXPECT_FALSE(battle.Mine()->IsPerformming());
}

TEST(Dinger, StunsWithHisGrenades) {
    Battle battle({Hero("Dinger").Idle().At(2, 2).Level(12)}, {Dummy().Level(130).At(2, 4)});
    battle.Enemy()->SetRecovery(0);
    bool isStunned = false;
    for (int step = 0; step < 700; ++step) {
        battle.Run(1.0f / 60);
        isStunned |= battle.Enemy()->IsStunned();
    }
    EXPECT_TRUE(isStunned);
    EXPECT_GT(Lost(battle.Enemy()), 0);
}

}  // namespace talvenor
