#include <gtest/gtest.h>

#include "battle/actions/Resurrection.h"
#include "battle/board/ChessBoardHexagon.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Sonata, CallsBackTheStrongestOfTheFallen) {
    Battle battle(
        {Hero("Sonata").At(2, 1).Level(130), Dummy().Level(100), Dummy().Level(130), Dummy().Level(120)},
        {Dummy().Level(130)});
    battle.Run(0.2f);
    battle.Mine()->SetFury(100);
    battle.Run(0.5f);
    EXPECT_EQ(battle.Mine()->Fury(), 100);  // nobody to call back yet
    battle.Mine()->SetFury(0);
    for (int i : {1, 2, 3}) battle.Mine(i)->ImDead();
    battle.Mine()->SetFury(100);
    battle.Run(2);
    EXPECT_TRUE(battle.Mine(2)->IsAlive());
    EXPECT_TRUE(battle.Mine(1)->IsDied() && battle.Mine(3)->IsDied());
    EXPECT_NEAR(battle.Mine(2)->CurrentHpPercent(), 50, 15);
    EXPECT_LT(battle.Mine()->Fury(), 100);
}

TEST(Sonata, CallsTheFallenBackThoughSheFallsMeanwhile) {
    Battle battle({Hero("Sonata").At(2, 1).Level(130).Fury(100), Dummy().At(3, 2), Dummy()},
                  {Dummy().Level(130)});
    battle.Run(0.2f);
    const Vector2Int cell = battle.Mine(1)->GridPoint();
    battle.Mine(1)->ImDead();
    battle.Run(0.8f);
    EXPECT_TRUE(battle.Mine(1)->IsResurrectting());
    EXPECT_FALSE(BoardSet::IsFree(cell));
    battle.Mine()->ImDead();
    battle.Run(1);
    EXPECT_TRUE(battle.Mine(1)->IsAlive());
}

TEST(Sonata, KeepsACellForWhoeverFellLongAgo) {
    Battle battle({Hero("Sonata").Level(130), Dummy()}, {Dummy().Level(130)});
    battle.Run(0.2f);
    battle.Mine(1)->ImDead();
    battle.Run(6);
    battle.Mine()->SetFury(100);
    battle.Run(1.4f);
    EXPECT_TRUE(battle.Mine(1)->IsResurrectting());
    EXPECT_TRUE(battle.Game().chessBoard->IsChessOnBoard(&battle.Mine(1)->Owner()));
}

TEST(Sonata, BlessesTheFirstPlacesAgainstOneHeavyBlow) {
    Battle battle({Hero("Sonata").Idle().Level(12), Dummy(), Dummy(), Dummy(), Dummy()}, {Dummy()});
    battle.Run(0.2f);
    const auto lost = [&](size_t who, float share) {
        const Battle::Unit& unit = battle.Mine(who);
        const float before = unit->CurrentHp(), damage = share * static_cast<float>(unit->MaxHP());
        unit->OnTakeSkillDamage({.amount = damage, .type = DamageType::Pure, .attacker = battle.Enemy()});
        return (before - unit->CurrentHp()) / damage;
    };
    EXPECT_NEAR(lost(1, 0.05f), 1, 0.02f);  // too light
    EXPECT_LT(lost(1, 0.3f), 0.7f);
    EXPECT_NEAR(lost(1, 0.3f), 1, 0.02f);
    EXPECT_NEAR(lost(4, 0.3f), 1, 0.02f);  // stands too far back
}

TEST(Resurrection, LeavesEverybodyTheirFirstSkillOnce) {
    const auto comeBack = [](Battle& battle) {
        const Battle::Unit& unit = battle.Mine();
        battle.Run(0.2f);
        unit->ImDead();
        battle.Run(1);
        KExecuteUnit::OnResurrect(battle.Mine(1), unit, unit->GridPoint(), static_cast<float>(unit->MaxHP()));
        battle.Run(0.2f);
    };
    Battle finns({Hero("Finn").At(2, 2).Level(130), Dummy()}, {Rock().At(2, 3)});
    comeBack(finns);
    finns.Run(40);
    EXPECT_NEAR(finns.Mine()->AttackDamage() / finns.Mine()->OriginAttackDamge, 1.5f, 0.01f) << "his peak";

    Battle stones({Hero("Golemus").Idle().Level(130), Dummy()}, {Dummy()});
    stones.Run(0.1f);
    const float shielded = stones.Mine()->Defense();
    comeBack(stones);
    EXPECT_FLOAT_EQ(stones.Mine()->Defense(), shielded) << "a new shield, but no second skin";

    Battle clouds({Hero("Pharmacist").At(2, 2).Level(130), Dummy()}, {Rock().At(2, 3)});
    comeBack(clouds);
    clouds.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), nullptr);
    const float lost = Lost(clouds.Enemy());
    clouds.Run(5);
    EXPECT_GT(Lost(clouds.Enemy()), lost + 200) << "his fumes";
}

}  // namespace talvenor
