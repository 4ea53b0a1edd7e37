#include <gtest/gtest.h>

#include "support/Blows.h"

// Signatures that gain strength from allies, or protect them, or only their own hero.

namespace talvenor {
namespace {

using Unit = Battle::Unit;

TEST(AllySignatures, OfNeptuneGuardTheBackLine) {
    for (const int level : {0, 30}) {
        Battle battle(
            {Dummy(), Hero("Neptune").Idle().Level(130).Signature(level), Dummy(), Dummy(), Dummy()},
            {Rock().At(3, 5), Rock().At(3, 6)});
        const auto protection = [&](size_t slot) { return battle.Mine(slot)->PercentDecreaseDamge(); };
        EXPECT_NEAR(protection(3), level == 0 ? 12 : 30, 0.1f);
        EXPECT_EQ(protection(0), 0) << "the front line";
        if (level == 30) {
            for (int blow = 0; blow < 4; ++blow) Strike(battle.Mine(1), battle.Enemy(1));
            EXPECT_GT(Lost(battle.Enemy()), 0) << "the fourth is a wave";
        }
        Wound(battle.Mine(1), 1);
        EXPECT_NEAR(protection(3), level == 0 ? 0 : 10, 0.1f);
        Wound(battle.Mine(0), 1);
        Wound(battle.Mine(2), 1);
        EXPECT_NEAR(protection(4), 0, 0.1f);
    }
}

TEST(AllySignatures, OfAresCheerAllBehindHim) {
    Battle battle({Hero("Ares").At(2, 3).Level(130).Signature(0), Dummy().At(3, 3), Dummy().At(1, 3),
                   Dummy().At(1, 2), Dummy().At(2, 2)},
                  {Rock().At(2, 4)});
    battle.Run(1);
    for (const size_t behind : {2, 3, 4})
        EXPECT_GT(battle.Mine(behind)->AttackSpeed(), battle.Mine(1)->AttackSpeed()) << behind;
}

TEST(AllySignatures, OfLynnMournTheFallen) {
    Battle battle({Hero("Lynn").Idle().Level(100).Signature(30), Dummy().Level(90), Dummy().Level(10),
                   Dummy().Level(100)},
                  {Dummy().Level(100), Dummy()});
    const Unit& lynn = battle.Mine();
    const float strength = lynn->AttackDamage();
    Wound(battle.Enemy(), 1);
    Wound(battle.Mine(1), 1);
    EXPECT_NEAR(lynn->AttackDamage(), strength * 1.18f, 1);
    EXPECT_EQ(lynn->LifeLeech(), 0);
    Wound(battle.Mine(2), 1);
    EXPECT_NEAR(lynn->AttackDamage(), strength * 1.18f, 1) << "far below her rank";
    EXPECT_GT(lynn->LifeLeech(), 0) << "but missed";
    battle.Run(11);
    EXPECT_EQ(lynn->LifeLeech(), 0);
}

TEST(AllySignatures, OfNamaMakeHerStoutAndHerSkillsDaze) {
    Battle battle({Hero("Nama").At(3, 3).Level(130).Signature(30)}, {Rock().At(3, 4)});
    const Unit& nama = battle.Mine();
    EXPECT_EQ(Lost(nama), 0);
    Wound(nama, 0.04f);
    EXPECT_NEAR(Lost(nama), 0.024f * static_cast<float>(nama->MaxHP()), 3);
    Wound(nama, 0.06f);
    EXPECT_NEAR(Lost(nama), 0.084f * static_cast<float>(nama->MaxHP()), 3) << "no small blow";
    nama->SetFury(100);
    bool isDazed = false;
    for (int step = 0; step < 30; ++step) {
        battle.Run(0.1f);
        isDazed |= battle.Enemy()->IsStunned();
    }
    EXPECT_TRUE(isDazed);
    const float health = static_cast<float>(nama->MaxHP());
    nama->InitAttribute(nama->Data);
    EXPECT_NEAR(health, 1.2f * static_cast<float>(nama->MaxHP()), 2);
}

}  // namespace
}  // namespace talvenor
