#include <gtest/gtest.h>

#include "battle/skills/SkillController.h"
#include "support/Blows.h"

// Signatures that work on the enemies.

namespace talvenor {
namespace {

using Unit = Battle::Unit;

void Hex(const Unit& jubaba, const Unit& victim) {
    for (int blow = 0; blow < 200 && !victim->IsHexed(); ++blow) Strike(victim, jubaba);
    ASSERT_TRUE(victim->IsHexed());
}

TEST(EnemySignatures, OfJubabaTakeStrengthAndSharePain) {
    Battle battle({Hero("Jubaba").Idle().Level(130).Signature(30), Dummy().Level(1),
                   Hero("Kha").Idle().Level(130).Signature(0)},
                  {Rock(), Rock()});
    const Unit &jubaba = battle.Mine(), &strongest = battle.Mine(2), &victim = battle.Enemy();
    strongest->Give(Stat::AttackDamage, std::make_shared<BuffTimer_>(99.0f, 100.0f, 0.0f), strongest);
    const float theirs = victim->AttackDamage(), ours = strongest->AttackDamage();
    Wound(jubaba, 0.1f);
    battle.Run(0.1f);
    EXPECT_EQ(Lost(victim), 0);
    Hex(jubaba, victim);
    EXPECT_NEAR(victim->AttackDamage(), theirs * 0.8f, 1);
    EXPECT_NEAR(strongest->AttackDamage(), ours + theirs * 0.2f, 1);
    battle.Run(0.1f);
    float before = Lost(jubaba), pain = Lost(victim);
    jubaba->OnTakeSkillDamage({.amount = 1000, .type = DamageType::Pure});
    EXPECT_NEAR(Lost(jubaba) - before, 750, 2);
    EXPECT_NEAR(Lost(victim) - pain, 250, 70) << "races matter";
    battle.Run(5);
    before = Lost(jubaba);
    jubaba->OnTakeSkillDamage({.amount = 1000, .type = DamageType::Pure});
    EXPECT_NEAR(Lost(jubaba) - before, 1000, 2) << "nobody hops any more";
}

TEST(EnemySignatures, OfLeoricLetTheWeakestFeelHisPain) {
    for (const int level : {0, 30}) {
        Battle battle({Hero("Leoric").Idle().Level(130).Signature(level)},
                      {Dummy().Level(130), Dummy().Level(100), Dummy().Level(130)});
        const Unit &leoric = battle.Mine(), &weakest = battle.Enemy(1);
        battle.Run(2);
        leoric->OnTakeSkillDamage({.amount = 1000, .type = DamageType::Pure});
        EXPECT_NEAR(Lost(weakest), 300, 80);
        EXPECT_EQ(Lost(battle.Enemy()) + Lost(battle.Enemy(2)), 0);
        Wound(weakest, 1);
        battle.Run(2);
        leoric->OnTakeSkillDamage({.amount = 1000, .type = DamageType::Pure});
        EXPECT_NEAR(Lost(battle.Enemy()) + Lost(battle.Enemy(2)), level == 30 ? 300 : 0, 80);
        battle.Run(16);
        const float before = Lost(battle.Enemy()) + Lost(battle.Enemy(2));
        leoric->OnTakeSkillDamage({.amount = 1000, .type = DamageType::Pure});
        EXPECT_EQ(Lost(battle.Enemy()) + Lost(battle.Enemy(2)), before) << "the curse is over";
        EXPECT_EQ(battle.errors, "");
    }
}

TEST(EnemySignatures, OfLionaSlowTheFuryOfThoseSheStrikes) {
    Battle battle({Hero("Liona").At(3, 3).Level(130).Fury(100).Signature(0)},
                  {Dummy().At(3, 4).Level(130), Dummy().At(0, 6).Level(130)});
    const float usual = battle.Enemy(1)->PercentManaRecover();
    battle.Run(2.5f);
    EXPECT_LT(battle.Enemy()->PercentManaRecover(), usual * 0.7f);
    EXPECT_EQ(battle.Enemy(1)->PercentManaRecover(), usual);
}

TEST(EnemySignatures, OfLionaStripShieldsOfAllThatTheyDo) {
    Battle battle({Hero("Liona").Idle().Level(130).Signature(30)}, {Hero("Diggy").Level(130).Fury(100)});
    const Unit &liona = battle.Mine(), &diggy = battle.Enemy();
    Wound(diggy, 0.5f);
    const auto healed = [&] {
        const float before = Lost(diggy);
        battle.Run(1.5f);
        return before - Lost(diggy);
    };
    EXPECT_GT(healed(), 100);
    liona->skillController->OnAnotherAbility(liona, {diggy});
    EXPECT_LT(healed(), 100) << "his own shield would have lasted until then";
}

TEST(EnemySignatures, OfLorkiReachFurtherAndWearDownArmour) {
    Battle battle({Hero("Lorki").At(3, 3).Idle().Level(130).Signature(20), Hero("Lorki")}, {Rock()});
    const Unit &lorki = battle.Mine(), &victim = battle.Enemy();
    EXPECT_EQ(lorki->AttackRange(), battle.Mine(1)->AttackRange() + 1);
    const float armour = victim->Defense();
    for (int blow = 0; blow < 7; ++blow) Strike(lorki, victim);
    EXPECT_NEAR(victim->Defense(), armour * 0.8f, 1) << "five times";
    battle.Run(6);
    EXPECT_NEAR(victim->Defense(), armour, 1);
}

TEST(EnemySignatures, OfNekrosiusBurnTheAirAndFeedHim) {
    Battle battle({Hero("Nekrosius").At(3, 3).Idle().Level(130).Signature(30)},
                  {Dummy().At(3, 4).Level(130), Dummy().At(0, 6).Level(130)});
    const Unit& nekrosius = battle.Mine();
    battle.Run(4);
    EXPECT_GT(Lost(battle.Enemy()), 0.02f * static_cast<float>(battle.Enemy()->MaxHP()));
    EXPECT_EQ(Lost(battle.Enemy(1)), 0);
    Wound(nekrosius, 0.5f);
    const float hurt = Lost(nekrosius);
    Wound(battle.Enemy(1), 1, nekrosius);
    EXPECT_NEAR(hurt - Lost(nekrosius), 0.15f * static_cast<float>(battle.Enemy(1)->MaxHP()), 50);
}

}  // namespace
}  // namespace talvenor
