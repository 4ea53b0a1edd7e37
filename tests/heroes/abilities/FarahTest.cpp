#include <gtest/gtest.h>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Farah, GrowsWithHerFirstTwoKillsAndIsShieldedByEach) {
    Battle battle({Hero("Farah").Idle().Level(130)}, {Dummy(), Dummy(), Dummy()});
    const Battle::Unit& farah = battle.Mine();
    battle.Run(0.2f);
    const float speed = farah->AttackSpeed(), strength = farah->AttackDamage();
    farah->OnKill(farah, battle.Enemy());
    EXPECT_GT(farah->AttackSpeed(), speed * 1.1f);
    EXPECT_EQ(farah->AttackDamage(), strength);
    farah->OnKill(farah, battle.Enemy());
    const float strongest = farah->AttackDamage();
    EXPECT_GT(strongest, strength * 1.1f);
    farah->OnKill(farah, battle.Enemy());
    EXPECT_EQ(farah->AttackDamage(), strongest);
    const float blow = 0.3f * static_cast<float>(farah->MaxHP());
    farah->OnTakeSkillDamage({.amount = blow, .type = DamageType::Pure, .attacker = battle.Enemy()});
    EXPECT_EQ(Lost(farah), 0);  // each of her three shields absorbs 12% of her HP
}

TEST(Farah, HurtsAllInHerRingAndStunsWhoLeavesItOrComesInLate) {
    Battle battle({Hero("Farah").At(2, 2).Level(12).Fury(100)},
                  {Dummy().At(2, 3).Level(130), Dummy().At(3, 3).Level(130), Dummy().At(5, 6).Level(130)});
    const auto put = [&](size_t who, Vector2Int cell) {
        BoardSet::Release(battle.Enemy(who));
        BoardSet::Set(battle.Enemy(who), cell);
        battle.Enemy(who)->SetPosition(BoardGeometryHexagon::KPointFromGrid(cell));
    };
    battle.Run(3.5f);
    EXPECT_TRUE(battle.Enemy(0)->IsTaunted());
    EXPECT_FALSE(battle.Enemy(0)->IsStunned() || battle.Enemy(1)->IsStunned());
    EXPECT_GT(Lost(battle.Enemy(1)), 0);
    EXPECT_EQ(Lost(battle.Enemy(2)), 0);
    const float slow = battle.Enemy(1)->AttackSpeed();
    put(1, {5, 5});
    put(2, {3, 3});
    battle.Run(0.6f);
    EXPECT_TRUE(battle.Enemy(1)->IsStunned() && battle.Enemy(2)->IsStunned());
    EXPECT_GT(battle.Enemy(1)->AttackSpeed(), slow);
}

}  // namespace talvenor
