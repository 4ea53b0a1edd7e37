#include <gtest/gtest.h>

#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/KMathf.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(Akyla, StrikesWithStarAndFistAndLandsBesideHerVictim) {
    Battle battle({Hero("Akyla").At(2, 2).Level(130).Fury(100)}, {Dummy().At(2, 4).Level(130)});
    battle.Run(0.9f);
    const float star = Lost(battle.Enemy());
    EXPECT_GT(star, 0);
    battle.Run(2);
    EXPECT_GT(Lost(battle.Enemy()), star * 1.8f);
    EXPECT_TRUE(KMathf::InRange(battle.Mine()->GridPoint(), battle.Enemy()->GridPoint(), 1));
    EXPECT_EQ(battle.errors, "");
}

TEST(Akyla, DodgesOneBlowAndAnswersHarder) {
    Battle battle({Hero("Akyla").Idle().Level(130)}, {Dummy()});
    const auto blow = [&] {
        const BasicAttack attack = SetOut(battle.Mine(), battle.Enemy());
        return attack->dmgDealt / (attack->isCritDmg ? 2 : 1);
    };
    const float plain = blow();
    battle.Run(6.2f);
    const auto isHit = [&] {
        const float before = battle.Mine()->CurrentHp();
        Strike(battle.Enemy(), battle.Mine());
        return battle.Mine()->CurrentHp() < before;
    };
    EXPECT_FALSE(isHit());
    EXPECT_TRUE(isHit());
    EXPECT_NEAR(blow(), plain * 2, 1);
    EXPECT_NEAR(blow(), plain, 1);
}

TEST(Akyla, TakesNoCellFromAVictimInAThrong) {
    Battle battle({Hero("Akyla").At(4, 1).Level(130).Fury(100)},
                  {Rock().At(0, 6), Rock().At(1, 6), Rock().At(0, 5), Rock().At(1, 5)});
    const Vector2Int cell = battle.Enemy()->GridPoint();
    for (int i = 0; i < 30; ++i) {
        battle.Run(0.1f);
        EXPECT_EQ(battle.Game().chessBoard->PieceAtGrid(cell).Get(), &battle.Enemy()->Owner());
    }
    EXPECT_GT(Lost(battle.Enemy()), 0);
}

TEST(Akyla, LandsInTheSecondRingWhenTheFirstIsFull) {
    Battle battle({Hero("Akyla").At(4, 1).Level(130).Fury(100)},
                  {Rock().At(0, 6), Rock().At(1, 6), Rock().At(0, 5), Rock().At(1, 5)});
    const Vector2Int cell = battle.Enemy()->GridPoint();
    ASSERT_EQ(battle.Game().chessBoard->FindEmptySquaresSurround(cell, 1).Count(), 0);
    battle.Run(0.5f);
    while (battle.Mine()->IsPerformming()) battle.Run(0.02f);
    EXPECT_TRUE(KMathf::InRange(battle.Mine()->GridPoint(), cell, 2));
}

TEST(Akyla, CanBeChosenAgainWhenSheFallsOnTheWay) {
    Battle battle({Hero("Akyla").At(2, 1).Level(130).Fury(100), Dummy()}, {Dummy().At(2, 5)});
    battle.Run(0.4f);
    battle.Mine()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    battle.Run(0.5f);
    EXPECT_TRUE(battle.Mine()->IsDied());
    EXPECT_FALSE(battle.Mine()->IsCantBeChosen());
}

}  // namespace
}  // namespace talvenor
