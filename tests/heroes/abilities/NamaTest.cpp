#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

// The crash at her death must not get lost behind a skill that is already waiting.
TEST(Nama, CrashesHalfAsHardWhenSheFalls) {
    const auto crash = [](bool falls) {
        Battle battle({Hero("Nama").At(2, 2).Level(130).Fury(falls ? 0 : 100), Dummy().At(0, 0)},
                      {Dummy().Level(130).At(2, 3)});
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Run(0.2f);
        if (falls) {
            battle.Mine()->DoStun(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
            battle.Mine()->SetFury(100);  // a skill is waiting
            battle.Mine()->ImDead();
        }
        battle.Run(2);
        return Lost(battle.Enemy());
    };
    const float alive = crash(false);
    EXPECT_GT(alive, 200);
    const float fallen = crash(true);
    EXPECT_GT(fallen, 0.2f * alive);
    EXPECT_LT(fallen, 0.5f * alive) << "weaker blows lose more to armour";
}

TEST(Nama, CrashesOutOfTheMiddleOfAnotherCrash) {
    Battle battle({Hero("Nama").At(2, 2).Level(130).Fury(100), Dummy().At(0, 0)},
                  {Dummy().Level(130).At(2, 3)});
    battle.Run(0.2f);
    EXPECT_TRUE(battle.Mine()->IsPerformming());
    battle.Mine()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    battle.Run(2);
    EXPECT_GT(Lost(battle.Enemy()), 50);
    EXPECT_EQ(battle.Mine()->CurrentHp(), 0) << "nobody heals the dead";
}

}  // namespace talvenor
