#include <gtest/gtest.h>

#include "Battle.h"
#include "battle/units/BaseController.h"
#include "battle/units/ShieldManager.h"

// What heroes' skills promise beyond being used without an error.
namespace talvenor {
namespace {

TEST(Nama, CrashesOnceMoreWhenSheFalls) {
    Battle battle({Hero("Nama").At(2, 2).Level(130).Fury(100), Dummy().At(0, 0)},
                  {Dummy().Level(130).At(2, 3), Dummy().Level(130).At(3, 3)});
    const auto hp = [&](size_t i) { return battle.Enemy(i)->CurrentHp(); };
    const float before = hp(1);
    battle.Run(2);
    EXPECT_LT(hp(1), before);
    const float first = hp(0), second = hp(1);
    battle.Mine()->ImDead();
    battle.Run(1);
    EXPECT_LT(hp(0), first);
    EXPECT_LT(hp(1), second);
}

TEST(SuperMech, TakesLessDamageForEveryMachine) {
    const auto reduction = [](const char* ally) {
        Battle battle({Hero("SuperMech").Level(130).Idle(), Hero(ally).Idle()}, {Dummy()});
        battle.Run(0.5f);
        return battle.Mine()->PercentDecreaseDamge();
    };
    EXPECT_EQ(reduction("Bram"), 6);
    EXPECT_EQ(reduction("Bomber"), 12);
}

TEST(Chiron, LearnsAShieldFromBlows) {
    Battle battle({Hero("Chiron").Idle().At(2, 2).Level(130)}, {Hero("Kha").At(2, 3)});
    const auto isShielded = [] { return !ShieldManager::Instance().ShieldSystem.AllShields().empty(); };
    for (int second = 0; second < 60 && !isShielded(); ++second) battle.Run(1);
    EXPECT_TRUE(isShielded());
    battle.Run(4);
    EXPECT_LT(battle.Enemy()->CurrentHpPercent(), 100);
}

TEST(SyllaBear, GoesForTheWeakestWhileHeRages) {
    Battle battle({Hero("SyllaBear").At(2, 2).Fury(100)},
                  {Dummy().Level(60).At(2, 3), Dummy().Level(60).At(1, 3)});
    battle.Enemy(1)->SetCurrentHp(battle.Enemy(1)->CurrentHp() / 2);
    battle.Run(2);
    EXPECT_EQ(battle.Mine()->Controller().target(), battle.Enemy(1));
    EXPECT_EQ(battle.Mine()->AttackRange(), 2);
    battle.Run(9);
    EXPECT_EQ(battle.Mine()->AttackRange(), 1);
}

}  // namespace
}  // namespace talvenor
