#include <gtest/gtest.h>

#include "battle/board/KMathf.h"
#include "battle/services/ShieldManager.h"
#include "support/Battle.h"

namespace talvenor {

static void Wound(Battle& battle, const Battle::Unit& unit, float share) {
    const float damage = share * static_cast<float>(unit->MaxHP());
    unit->OnTakeSkillDamage({.amount = damage, .type = DamageType::Pure, .attacker = battle.Enemy()});
}

TEST(Golemus, IsHardestWhileHisShieldStandsAndEachKillRenewsIt) {
    Battle battle({Hero("Golemus").Idle().Level(130)}, {Dummy().Level(130)});
    const Battle::Unit& golemus = battle.Mine();
    battle.Run(0.2f);
    const float shielded = golemus->Defense();
    const auto shield = ShieldManager::Instance().Comp(golemus);
    const float whole = shield->Total();
    Wound(battle, golemus, 0.1f);
    EXPECT_EQ(Lost(golemus), 0);
    golemus->OnKill(golemus, battle.Enemy());
    EXPECT_NEAR(shield->Total(), whole, 1) << "his bar shows it";
    Wound(battle, golemus, 0.1f);
    EXPECT_EQ(Lost(golemus), 0);  // a shield that wasn't renewed would have broken
    Wound(battle, golemus, 0.1f);
    EXPECT_GT(Lost(golemus), 0);
    EXPECT_LT(golemus->Defense(), shielded);
    golemus->OnKill(golemus, battle.Enemy());
    EXPECT_FLOAT_EQ(golemus->Defense(), shielded);
}

TEST(Golemus, ThrowsAnEnemyBesideAnotherAndLongerStunsTheWorseHeIsHurt) {
    const auto stunned = [](float hp) {
        Battle battle({Hero("Golemus").At(2, 2).Level(12)},
                      {Dummy().At(2, 3).Level(130), Dummy().At(4, 6).Level(130)});
        battle.Mine()->SetCurrentHp(hp * static_cast<float>(battle.Mine()->MaxHP()));
        battle.Mine()->SetFury(100);
        float seconds = 0;
        for (int i = 0; i < 60; ++i) {
            battle.Run(0.1f);
            if (battle.Enemy(1)->IsStunned()) seconds += 0.1f;
        }
        EXPECT_TRUE(KMathf::InRange(battle.Enemy(0)->GridPoint(), battle.Enemy(1)->GridPoint(), 1));
        return seconds;
    };
    EXPECT_NEAR(stunned(1), 1.5f, 0.25f);
    EXPECT_NEAR(stunned(0.3f), 2.1f, 0.25f);
}

}  // namespace talvenor
