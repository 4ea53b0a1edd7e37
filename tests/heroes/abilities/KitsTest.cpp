#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {
namespace {

using Unit = Battle::Unit;

TEST(Finn, GetsWarmerUpToALimit) {
    Battle battle({Hero("Finn").Idle().Level(12)}, {Dummy().Level(130)});
    const float cold = battle.Mine()->AttackDamage();
    for (int blow = 1; blow <= 20; ++blow) {
        SetOut(battle.Mine(), battle.Enemy());
        EXPECT_NEAR(battle.Mine()->AttackDamage(),
                    cold * (1 + std::min(16.0f, 2 * static_cast<float>(blow)) / 100), 0.5f);
    }
}

TEST(QQTrox, ReachesFurtherWithEveryFifthBlow) {
    Battle battle({Hero("QQTrox").Idle().Level(12)}, {Dummy().Level(130)});
    const float reach = battle.Mine()->AttackRange();
    for (int blow = 1; blow <= 10; ++blow) {
        EXPECT_EQ(battle.Mine()->AttackRange(), reach + (blow % 5 == 0)) << blow;
        battle.Mine()->OnCompletedNormalAttack(battle.Mine());
    }
}

TEST(Hades, CollectsNothingWhenHeIsStopped) {
    for (const bool isStunned : {false, true}) {
        Battle battle({Hero("Hades").At(2, 2).Level(130).Fury(100)}, {Dummy().At(2, 4), Dummy().At(3, 4)});
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
        battle.Run(0.8f);
        EXPECT_EQ(Lost(battle.Enemy()), 0);
        if (isStunned) battle.Mine()->DoStun(std::make_shared<CCValueTimer>(0.5f), battle.Enemy());
        battle.Run(1.5f);
        EXPECT_EQ(Lost(battle.Enemy()) > 0 && Lost(battle.Enemy(1)) > 0, !isStunned);
    }
}

TEST(Hades, TakesFuryFromAllWhomHisUltimateHurts) {
    Battle battle({Hero("Hades").At(2, 2).Level(130).Fury(100)},
                  {Rock().At(2, 4).Fury(50), Rock().At(3, 4).Fury(50), Dummy().At(1, 4)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
    battle.Run(1);
    Kill(battle.Enemy(2));
    battle.Run(1.5f);
    for (int i : {0, 1}) EXPECT_EQ(battle.Enemy(i)->Fury(), 41) << i;
    EXPECT_EQ(battle.Mine()->Fury(), 6) << "he keeps some of theirs, and nothing of the dead's";
}

TEST(Diggy, HealsTheWeakerMore) {
    const auto healed = [](float hp) {
        Battle battle({Hero("Diggy").Idle().Level(130), Dummy().Level(130)}, {Dummy()});
        SetHp(battle.Mine(1), hp);
        const float before = battle.Mine(1)->CurrentHp();
        battle.Run(10);
        return battle.Mine(1)->CurrentHp() - before;
    };
    const float little = healed(0.7f);
    EXPECT_GT(little, 0);
    EXPECT_GT(healed(0.2f), little * 1.1f);
}

}  // namespace
}  // namespace talvenor
