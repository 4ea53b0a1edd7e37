#include <gtest/gtest.h>

#include "support/TriedAbility.h"

namespace talvenor {
namespace {

// The first target only starts the chain, and isn't hurt.
TEST(ActionChained, LeapsFromUnitToUnitAndEnds) {
    Battle battle({Dummy().At(2, 1)},
                  {Dummy().At(2, 2), Dummy().At(2, 3), Dummy().At(2, 4), Dummy().At(0, 6)});
    const auto hurt = [&] {
        std::string who;
        for (int i = 0; i < 4; ++i) who += battle.Enemy(i)->CurrentHp() < 500 ? '!' : '.';
        return who;
    };
    const TriedAbility chain(battle.Mine(), kNearestEnemy,
                             R"({"$type": "ActionChained", "MaxTargetToChain": 3,
        "CooldownNextTargetInChain": 0.5, "FindTargetToChain": {"$type": "AOETerm", "Range": 1,
        "relationShip": "Enemies"}, "actionsToApply": [{"$type": "CreateDamage", "damageType": "Pure",
        "PercentBasedOnCasterAttribute": 100}]})");
    for (int use = 0; use < 2; ++use) {
        for (int i = 0; i < 4; ++i) battle.Enemy(i)->SetRecovery(0), battle.Enemy(i)->SetCurrentHp(500);
        chain.Use();
        battle.Run(0.4f);
        EXPECT_EQ(hurt(), "....");
        battle.Run(0.3f);
        EXPECT_EQ(hurt(), ".!..");
        battle.Run(0.5f);
        EXPECT_EQ(hurt(), ".!!.");
        EXPECT_TRUE(chain.IsOver());
    }
}

}  // namespace
}  // namespace talvenor
