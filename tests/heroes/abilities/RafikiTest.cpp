#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(Rafiki, LeavesAWardThatShootsForAWhile) {
    Battle battle({Hero("Rafiki").Idle().At(2, 2).Level(130), Dummy().At(0, 0)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130)});
    const auto lost = [&] { return Lost(battle.Enemy()) + Lost(battle.Enemy(1)); };
    battle.Run(1);
    Kill(battle.Mine());
    EXPECT_EQ(lost(), 0);
    battle.Run(5);
    EXPECT_GT(Lost(battle.Enemy()), 0);
    EXPECT_GT(Lost(battle.Enemy(1)), 0) << "its shots leap on";
    battle.Run(15.5f);
    for (const size_t i : {0, 1}) battle.Enemy(i)->SetRecovery(0);
    const float after = lost();
    battle.Run(5);
    EXPECT_LE(lost(), after);
    EXPECT_EQ(battle.errors, "");
}

TEST(Rafiki, HurtsThoseWhoUseSkillsInHisCircle) {
    Battle battle({Hero("Rafiki").At(2, 2).Level(130).Fury(100)},
                  {Dummy().At(2, 4).Level(130), Hero("Kha").Idle().At(2, 5).Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    const auto isHurt = [&](size_t enemy = 0) {
        const float before = Lost(battle.Enemy(enemy));
        battle.Enemy(enemy)->OnUseSkill(battle.Enemy(enemy), nullptr);
        return Lost(battle.Enemy(enemy)) > before;
    };
    EXPECT_FALSE(isHurt());
    battle.Run(2);
    EXPECT_TRUE(isHurt());
    EXPECT_FALSE(isHurt(1)) << "the elders let Kha pass";
    for (const size_t i : {0, 1}) EXPECT_LT(battle.Enemy(i)->PercentManaRecover(), 50);
    battle.Run(8);
    EXPECT_FALSE(isHurt());
    EXPECT_EQ(battle.Enemy()->PercentManaRecover(), 100);
}

}  // namespace
}  // namespace talvenor
