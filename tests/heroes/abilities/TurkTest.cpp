#include <gtest/gtest.h>

#include "battle/board/ChessBoardHexagon.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

void PutOn(const Battle::Unit& unit, Vector2Int cell) {
    BoardSet::Release(unit);
    BoardSet::Set(unit, cell);
    unit->SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
}

TEST(Turk, ShootsFromACornerUntilHisTimeIsOverOrHeFalls) {
    for (const bool falls : {false, true}) {
        Battle battle({Hero("Turk").At(2, 2).Level(130).Fury(100), Dummy()},
                      {Dummy().At(2, 4).Level(130), Dummy().At(4, 6).Level(130)});
        const Battle::Unit& turk = battle.Mine();
        const float reach = turk->AttackRange();
        battle.Run(1.5f);
        EXPECT_TRUE(turk->IsCantBeChosen());
        EXPECT_EQ(Lost(battle.Enemy()) + Lost(battle.Enemy(1)), 0);
        battle.Run(5);
        EXPECT_EQ(turk->GridPoint(), (Vector2Int{0, 0}));
        EXPECT_FALSE(turk->IsCantBeChosen());
        EXPECT_EQ(turk->AttackRange(), reach + 7);
        EXPECT_GT(Lost(battle.Enemy(1)), 0);
        if (falls) turk->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
        battle.Run(falls ? 0.1f : 6);
        EXPECT_EQ(turk->AttackRange(), reach);
        EXPECT_EQ(battle.errors, "");
    }
}

TEST(Turk, BeginsTheBattleWithCasksBehindHim) {
    Battle battle({Hero("Turk").At(2, 3).Level(130)},
                  {Dummy().Level(130), Dummy().Level(130), Dummy().Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    battle.Mine()->DoRoot(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    battle.Run(1);
    int trapped = 0;
    for (int round = 0; round < 2; ++round) {  // later brews are only thrown
        for (const Vector2Int cell :
             {Vector2Int{1, 2}, Vector2Int{2, 2}, Vector2Int{1, 3}, Vector2Int{3, 3}}) {
            PutOn(battle.Enemy(2), cell);
            battle.Run(0.1f);
            trapped += battle.Enemy(2)->IsStunned();
            PutOn(battle.Enemy(2), {5, 6});
            battle.Run(2);
        }
    }
    EXPECT_EQ(trapped, 2);
    EXPECT_GT(Lost(battle.Enemy(2)), 0);
}

}  // namespace
}  // namespace talvenor
