#include <gtest/gtest.h>

#include "battle/board/KMathf.h"
#include "heroes/abilities/Elisa.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Elisa, VanishesAndStrikesWhereSheReappears) {
    Battle battle({Hero("Elisa").At(2, 1).Level(12).Fury(100), Dummy()},
                  {Dummy().At(2, 3).Level(130), Hero("Elisa").Idle().At(4, 5).Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    battle.Run(0.3f);
    EXPECT_TRUE(battle.Mine()->IsIgnored() && battle.Mine()->IsCantBeChosen());
    battle.Run(1.5f);
    EXPECT_FALSE(battle.Mine()->IsIgnored() || battle.Mine()->IsCantBeChosen());
    EXPECT_TRUE(KMathf::InRange(battle.Mine()->GridPoint(), battle.Enemy(1)->GridPoint(), 1));
    EXPECT_GT(Lost(battle.Enemy(1)), 30);
    EXPECT_EQ(Lost(battle.Enemy(0)), 0);
}

TEST(Elisa, StrikesHarderWhileSomebodyIsBadlyHurt) {
    Battle battle({Hero("Elisa").Idle().Level(130)}, {Dummy().Level(130), Dummy().Level(130)});
    const auto blow = [&](float hp) {
        battle.Enemy(1)->SetCurrentHp(hp * static_cast<float>(battle.Enemy(1)->MaxHP()));
        battle.Run(0.1f);
        const BasicAttack attack = SetOut(battle.Mine(), battle.Enemy(0));
        return attack->dmgDealt / (attack->isCritDmg ? 2 : 1);
    };
    const float plain = blow(1);
    EXPECT_NEAR(blow(0.35f), plain * 1.205f, 0.02f * plain);
    EXPECT_NEAR(blow(0.1f), plain * 1.29f, 0.02f * plain);
    EXPECT_NEAR(FlatValue(100).Accept(battle.Mine()->GetPowerSpellFactor()), 129, 1);
    EXPECT_NEAR(blow(0.9f), plain, 0.02f * plain);
    EXPECT_NEAR(FlatValue(100).Accept(battle.Mine()->GetPowerSpellFactor()), 100, 1);
}

TEST(Elisa, HurtsWhomSheHasMarkedAsWell) {
    Battle battle({Hero("Elisa").Idle().Level(130)},
                  {Dummy().Level(130), Dummy().Level(130), Dummy().Level(130)});
    ElisaUltimateDamageNormalize mark;
    mark.factor = 2;
    mark.normalizeTime = 1;
    const Battle::Unit &marked = battle.Enemy(0), &struck = battle.Enemy(1), &weak = battle.Enemy(2);
    mark.LoadData(battle.Mine(), 30, 50, marked, 1, 50, 40, nullptr);
    DamagedHasVistior blow(1000);
    EXPECT_EQ(mark.CalculateExtraWithData(blow, marked), 300);
    EXPECT_EQ(Lost(marked), 0);
    EXPECT_EQ(mark.CalculateExtraWithData(blow, struck), 0);
    EXPECT_GT(Lost(marked), 0);
    EXPECT_EQ(Lost(weak), 0);
    weak->SetCurrentHp(1500);
    struck->SetCurrentHp(2000);
    mark.CalculateExtraWithData(blow, struck);
    EXPECT_LT(weak->CurrentHp(), 1500);
}

}  // namespace talvenor
