#include <gtest/gtest.h>

#include "battle/board/KMathf.h"
#include "support/Blows.h"

namespace talvenor {
namespace {

using Unit = Battle::Unit;

bool IsBeside(const Unit& a, const Unit& b) { return KMathf::InRange(a->GridPoint(), b->GridPoint(), 1); }

TEST(Seth, LeapsAfterHisHook) {
    Battle battle({Hero("Seth").At(2, 1).Level(130).Fury(100)}, {Dummy().At(2, 5).Level(130)});
    battle.Run(2);
    EXPECT_TRUE(IsBeside(battle.Mine(), battle.Enemy()));
    EXPECT_GT(Lost(battle.Enemy()), 0);
    EXPECT_EQ(battle.errors, "");
}

TEST(Seth, TakesTheNearlyDeadAlongForGood) {
    Battle battle({Hero("Seth").At(2, 1).Level(130).Fury(100)},
                  {Dummy().At(2, 6).Level(130), Dummy().At(3, 4)});
    Wound(battle.Enemy(), 0.8f);
    ASSERT_FALSE(battle.Enemy()->IsDied());
    battle.Run(1.5f);
    EXPECT_TRUE(battle.Enemy()->IsDied());
    EXPECT_GE(battle.Mine()->Fury(), 50);
}

TEST(Seth, EndsHisThrowWhenTheTargetFallsInMidFlight) {
    Battle battle({Hero("Seth").At(2, 1).Level(130).Fury(100)}, {Dummy().At(2, 6), Dummy().At(3, 5)});
    battle.Run(0.4f);
    Wound(battle.Enemy(), 5);
    battle.Run(1.5f);
    EXPECT_FALSE(battle.Mine()->IsPerformming()) << "he stands there for ever";
}

TEST(Seth, LeapsNoMoreOnceHeHasFallen) {
    Battle battle({Hero("Seth").At(2, 1).Level(130).Fury(100), Dummy()}, {Rock().At(2, 5)});
    battle.Run(0.9f);
    const Unit& seth = battle.Mine();
    Wound(seth, 5);
    const Vector3 place = seth->Position();
    battle.Run(1.5f);
    EXPECT_GT(Lost(battle.Enemy()), 0) << "the hook had been thrown";
    EXPECT_EQ(seth->Position(), place) << "his body takes a cell beside the enemy";
}

TEST(Seth, GathersSouls) {
    Battle battle({Hero("Seth").Idle().At(2, 1).Level(130)}, {Dummy().At(2, 5), Dummy().At(3, 5)});
    Wound(battle.Mine(), 0.6f);
    battle.Run(0.2f);
    const float hp = battle.Mine()->CurrentHp(), attack = battle.Mine()->AttackDamage();
    Wound(battle.Enemy(), 5);
    battle.Run(2);
    EXPECT_NEAR(battle.Mine()->CurrentHp() - hp, 0.22f * static_cast<float>(battle.Mine()->MaxHP()),
                0.05f * static_cast<float>(battle.Mine()->MaxHP()));
    EXPECT_GT(battle.Mine()->AttackDamage(), attack);
}

TEST(Kha, SurvivesOneDeadlyBlowForAWhile) {
    Battle battle({Hero("Kha").Idle().Level(130)}, {Dummy()});
    const Unit& kha = battle.Mine();
    Wound(kha, 3);
    EXPECT_FALSE(kha->IsDied());
    battle.Run(3.5f);
    Wound(kha, 3);
    EXPECT_FALSE(kha->IsDied());
    battle.Run(1);
    Wound(kha, 3);
    EXPECT_TRUE(kha->IsDied());
}

TEST(Kha, WoundsBeyondQuickHealingAlsoAfterHisLastStand) {
    Battle battle({Hero("Kha").Idle().Level(130)}, {Dummy().Level(130)});
    for (const bool hasStood : {false, true}) {
        if (hasStood) Wound(battle.Mine(), 3);
        battle.Run(5);
        EXPECT_EQ(battle.Enemy()->PercentHealingIsAmplified(), 0);
        Strike(battle.Mine(), battle.Enemy());
        EXPECT_EQ(battle.Enemy()->PercentHealingIsAmplified(), -50) << hasStood;
    }
    for (int blow = 0; blow < 2; ++blow) Strike(battle.Mine(), battle.Enemy());
    const float wounded = battle.Enemy()->CurrentHp();
    battle.Enemy()->ReceiveHp(battle.Enemy(), 100, 0);
    EXPECT_EQ(battle.Enemy()->CurrentHp(), wounded);  // even with many wounds, a heal never hurts
}

TEST(ClockCrank, IsStoppedByAHexBeforeHePulls) {
    Battle battle({Hero("ClockCrank").At(2, 1).Level(130).Fury(100)}, {Dummy().At(2, 6)});
    battle.Run(0.4f);
    battle.Mine()->DoHex(std::make_shared<CCValueTimer>(1.0f), battle.Enemy());
    battle.Run(1.5f);
    EXPECT_FALSE(IsBeside(battle.Mine(), battle.Enemy()));
}

TEST(ClockCrank, StunsAnEnemyWhileHePullsItAndThenAttacksIt) {
    Battle battle({Hero("ClockCrank").At(2, 2).Level(130).Fury(100)}, {Rock().At(2, 3), Rock().At(2, 6)});
    const Battle::Unit& pulled = battle.Enemy(1);
    int stunned = 0, thrown = 0;
    pulled->OnStun.Add(pulled, [&] { ++stunned; });
    pulled->OnAirBone.Add(pulled, [&] { ++thrown; });
    battle.Run(5);
    EXPECT_TRUE(IsBeside(battle.Mine(), pulled));
    EXPECT_EQ(stunned, 1);
    EXPECT_EQ(thrown, 1) << "by his next hit";
}

}  // namespace
}  // namespace talvenor
