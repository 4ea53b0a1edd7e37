#include <gtest/gtest.h>

#include "heroes/abilities/Dusk.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Dusk, PullsOutHisJavelinsWhenThereAreFour) {
    Battle battle({Hero("Dusk").Idle().Level(130)}, {Dummy().Level(130), Dummy().Level(130)});
    const Battle::Unit& victim = battle.Enemy();
    const float defense = victim->Defense(), perJavelin = 0.08f * victim->OriginDefense;
    float lost = 0, plainBlow = 0;
    for (int blow = 1; blow <= 8; ++blow) {
        Strike(battle.Mine(), battle.Enemy(1));  // javelins count for each enemy separately
        Strike(battle.Mine(), victim);
        const float now = Lost(victim);
        const bool isFourth = blow % 4 == 0;
        EXPECT_EQ(victim->IsStunned(), isFourth) << blow;
        EXPECT_NEAR(victim->Defense(), defense - perJavelin * static_cast<float>(blow % 4), 0.1f) << blow;
        if (blow == 1) plainBlow = now;
        if (isFourth) EXPECT_GT(now - lost, plainBlow * 1.4f) << blow;
        lost = now;
        battle.Run(1.1f);
    }
    EXPECT_EQ(battle.errors, "");
}

TEST(Dusk, HurtsGreatEnemiesGreatlyWithHisSignature) {
    Battle battle({Hero("Dusk").Idle().Level(130)}, {Dummy().Level(130)});
    DuskSign30Ability1DamageNormalize power;
    power.LoadData(battle.Mine(), 5, 1000);
    EXPECT_EQ(power.CalculateExtraWithData(FlatValue(100), battle.Enemy()), 0);
    const float share = Lost(battle.Enemy());
    EXPECT_GT(share, 0);
    power.LoadData(battle.Mine(), 5, 1);  // limited by his attack damage
    power.CalculateExtraWithData(FlatValue(100), battle.Enemy());
    EXPECT_LT(Lost(battle.Enemy()) - share, share / 2);
}

TEST(Acuity, IsReadyWithEnoughJavelinsOrInTime) {
    Battle battle({Dummy()}, {Dummy()});
    AcuityManager javelins;
    AcuityElement javelin;
    javelin.Amount = 3;
    javelin.TotalTime = 1;
    EXPECT_FALSE(javelins.ApplyAcuity(battle.Enemy(), javelin));
    EXPECT_FALSE(javelins.ApplyAcuity(battle.Enemy(), javelin));
    EXPECT_TRUE(javelins.DoUpdate(0.9f).empty());
    EXPECT_EQ(javelins.DoUpdate(0.2f).size(), 1u);
    EXPECT_TRUE(javelins.ApplyAcuity(battle.Enemy(), javelin));
    javelins.RemoveAcuity(battle.Enemy());
    EXPECT_TRUE(javelins.DoUpdate(5).empty());
}

}  // namespace talvenor
