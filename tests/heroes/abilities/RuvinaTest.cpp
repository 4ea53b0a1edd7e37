#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(Ruvina, HurtsWhoIsBeforeHerAndHealsWhoIsBehind) {
    Battle battle(
        {Hero("Ruvina").At(2, 2).Level(12).Fury(100), Dummy().At(2, 1).Level(60), Dummy().At(2, 4).Level(60)},
        {Dummy().At(2, 5).Level(130)});
    for (int i : {1, 2}) battle.Mine(i)->SetCurrentHp(battle.Mine(i)->CurrentHp() - 500);
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    battle.Run(3);
    EXPECT_GT(Lost(battle.Enemy()), 60);
    EXPECT_LT(Lost(battle.Mine(1)), Lost(battle.Mine(2)) - 100);
}

TEST(Ruvina, AidsTheFirstAllyWhoIsBadlyHurt) {
    Battle battle({Hero("Ruvina").Idle().Level(130), Dummy().Level(130), Dummy().Level(130)}, {Dummy()});
    const auto isHelped = [&](int ally, float share) {
        battle.Mine(ally)->SetCurrentHp(share * static_cast<float>(battle.Mine(ally)->MaxHP()));
        const float before = battle.Mine(ally)->CurrentHp();
        battle.Run(1);
        return battle.Mine(ally)->CurrentHp() > before + 100;
    };
    EXPECT_FALSE(isHelped(1, 0.8f));
    battle.Mine(1)->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});  // too late for him
    EXPECT_TRUE(isHelped(2, 0.2f));
    EXPECT_FALSE(isHelped(2, 0.2f));
}

}  // namespace talvenor
