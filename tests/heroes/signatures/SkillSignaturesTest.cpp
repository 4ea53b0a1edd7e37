#include <gtest/gtest.h>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/services/KeppyMarkedManager.h"
#include "battle/skills/AbilityManager.h"
#include "support/Blows.h"

// Signatures that react to the skills of their heroes.

namespace talvenor {
namespace {

using Unit = Battle::Unit;

TEST(SkillSignatures, OfKhaHealsWhenHisLastStandIsOver) {
    Battle battle({Hero("Kha").Idle().Level(130).Signature(20)}, {Dummy()});
    const Unit& kha = battle.Mine();
    const float strength = kha->AttackDamage(), critical = kha->CriticalRate();
    Wound(kha, 0.5f);
    EXPECT_NEAR(kha->AttackDamage(), strength * 1.2f, 1) << "five steps";
    EXPECT_NEAR(kha->CriticalRate(), critical + 10, 0.1f);
    Wound(kha, 0.6f);
    const float low = kha->CurrentHpPercent();
    battle.Run(3);
    EXPECT_LT(kha->CurrentHpPercent(), low + 10) << "still standing on his own";
    battle.Run(2);
    EXPECT_GT(kha->CurrentHpPercent(), low + 24);
    const float hp = kha->CurrentHp();
    AbilityManager::Instance().ClearAll();
    EXPECT_EQ(kha->CurrentHp(), hp);
    EXPECT_FLOAT_EQ(kha->AttackDamage(), strength);
}

TEST(SkillSignatures, OfLionidasWelcomesEachNewPrey) {
    Battle battle({Hero("Lionidas").At(2, 3).Level(130).Signature(10)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(0, 6).Level(130)});
    const Unit& lionidas = battle.Mine();
    const float strength = lionidas->AttackDamage(), protection = lionidas->PercentDecreaseDamge();
    lionidas->DoDisarm(std::make_shared<CCValueTimer>(99.0f), lionidas);
    battle.Run(1);
    EXPECT_FLOAT_EQ(lionidas->AttackDamage(), strength);
    Wound(battle.Enemy(), 0.7f);
    battle.Run(1);
    EXPECT_NEAR(lionidas->AttackDamage(), strength * 1.2f, 1);
    EXPECT_NEAR(lionidas->PercentDecreaseDamge(), protection + 15, 0.1f);
    battle.Run(5);
    EXPECT_FLOAT_EQ(lionidas->AttackDamage(), strength) << "the same prey is nothing new";
    Wound(battle.Enemy(1), 0.7f);
    Wound(battle.Enemy(), 1);
    float best = 0;
    for (int step = 0; step < 60; ++step) {
        battle.Run(0.1f);
        best = std::max(best, lionidas->AttackDamage());
    }
    EXPECT_NEAR(best, strength * 1.2f, 1) << "he has found the next one";
}

TEST(SkillSignatures, OfMiduLendsStrengthForARide) {
    for (const int level : {0, 30}) {
        Battle battle(
            {Hero("Midu").At(2, 2).Level(130).Fury(80).Signature(level), Dummy().At(1, 2).Level(130)},
            {Dummy().At(0, 6).Level(130)});
        const Unit &midu = battle.Mine(), &ally = battle.Mine(1);
        const float strength = ally->AttackDamage(), his = midu->AttackDamage();
        if (level == 0) midu->SetFury(100);
        battle.Run(2.5f);
        EXPECT_TRUE(midu->IsCantBeChosen()) << "from level 30 on he need not wait for full fury";
        const float lent = his * (level == 0 ? 0.4f : 0.8f);
        EXPECT_NEAR(midu->AttackDamage(), his - lent, 1);
        EXPECT_NEAR(ally->AttackDamage(), strength * 1.6f + lent, 1);
        Wound(level == 0 ? midu : ally, 2);
        battle.Run(5);
        if (level == 0) EXPECT_NEAR(ally->AttackDamage(), strength, 1);
        if (level == 30) EXPECT_NEAR(midu->AttackDamage(), his, 1);
    }
}

TEST(SkillSignatures, OfKeepyGrowsWithWhatHeFindsAgain) {
    Battle battle({Hero("Keepy").Idle().At(2, 2).Level(130).Signature(20), Dummy(), Dummy()},
                  {Dummy().At(2, 5).Level(130), Dummy().Level(130)});
    const Unit& keepy = battle.Mine();
    const float strength = keepy->AttackDamage();
    for (int walk = 0; walk < 3; ++walk) {
        keepy->SetCurrentHp(static_cast<float>(keepy->MaxHP()));
        Wound(keepy, 0.45f);
        keepy->SetPosition(BoardGeometryHexagon::KPointFromGrid({2, walk % 2 ? 2 : 5}));
        battle.Run(0.3f);
    }
    EXPECT_NEAR(keepy->AttackDamage(), strength * 1.49f, 1) << "he has found seven times 5%";
    battle.Run(0.1f);
    EXPECT_FALSE(KeppyMarkedManager::IsMarked(battle.Enemy()));
    keepy->ResetCCData();
    keepy->SetFury(100);
    battle.Run(3);
    const Unit& marked = KeppyMarkedManager::IsMarked(battle.Enemy()) ? battle.Enemy() : battle.Enemy(1);
    EXPECT_TRUE(KeppyMarkedManager::IsHitted(battle.Mine(1), marked)) << "his friend's blow";
    EXPECT_FALSE(KeppyMarkedManager::IsHitted(battle.Enemy(), marked));
}

}  // namespace
}  // namespace talvenor
