#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(Bertha, MeltsNoMoreThanTheMostForAllOfThem) {
    Battle battle(
        {Hero("Bertha").At(2, 1).Level(130).Fury(100), Hero("Bertha").At(3, 1).Level(130).Fury(100)},
        {Dummy().At(2, 4).Level(130)});
    battle.Enemy()->SetMaxHP(100000);
    battle.Enemy()->SetCurrentHp(100000);
    const float armour = battle.Enemy()->Defense();
    for (int second = 0; second < 7; ++second) {
        battle.Run(1);
        for (size_t i : {0, 1}) battle.Mine(i)->SetFury(100);
    }
    EXPECT_NEAR(battle.Enemy()->Defense(), armour * 0.5f, 1);
}

TEST(Bertha, LetsAnotherAllyBurnWhenOneFalls) {
    Battle battle(
        {Hero("Bertha").Idle().At(0, 0).Level(130), Dummy().At(1, 2).Level(130), Dummy().At(4, 2).Level(130)},
        {Dummy().At(1, 3).Level(130), Dummy().At(4, 3).Level(130)});
    battle.Run(0.1f);
    const size_t first = battle.Mine(1)->Defense() > battle.Mine(2)->Defense() ? 1 : 2, next = 3 - first;
    const float armour = battle.Mine(next)->Defense();
    battle.Mine(first)->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    battle.Run(3);
    EXPECT_GT(battle.Mine(next)->Defense(), armour * 1.15f);
    const Battle::Unit &touched = battle.Enemy(next - 1), &other = battle.Enemy(first - 1);
    EXPECT_EQ(touched->ReceiveBuffHP(100, 0), 70);
    EXPECT_EQ(other->ReceiveBuffHP(100, 0), 100);
    EXPECT_FALSE(touched->IsStunned()) << "her fire alone stuns nobody";
    Strike(battle.Mine(), other);
    EXPECT_FALSE(other->IsStunned());
    Strike(battle.Mine(), touched);
    EXPECT_TRUE(touched->IsStunned());
    battle.Run(1);
    Strike(battle.Mine(), touched);
    EXPECT_FALSE(touched->IsStunned()) << "not so soon again";
}

}  // namespace talvenor
