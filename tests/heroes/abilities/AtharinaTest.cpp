#include <gtest/gtest.h>

#include "heroes/abilities/Atharina.h"
#include "support/Battle.h"
#include "support/Blows.h"

namespace talvenor {
namespace {

void Scratch(const Battle& battle, size_t enemy = 0) {
    battle.Enemy(enemy)->OnTakeSkillDamage(
        {.amount = 10, .type = DamageType::Pure, .attacker = battle.Mine()});
}

TEST(Atharina, GainsByThoseWhoFallMarked) {
    struct Case {
        float seconds;  // from the first scratch to the death
        bool isRewarded;
    };
    for (const auto [seconds, isRewarded] : {Case{2.8f, true}, Case{3.2f, false}}) {
        Battle battle({Hero("Atharina").Idle().Level(12)}, {Dummy().Level(130), Dummy().Level(130)});
        const float attack = battle.Mine()->AttackDamage();
        Scratch(battle);
        battle.Run(1);
        Scratch(battle);  // which doesn't lengthen the mark
        battle.Run(seconds - 1);
        battle.Enemy()->ImDead();
        battle.Run(0.1f);
        EXPECT_EQ(battle.Mine()->AttackDamage() > attack, isRewarded) << seconds;
        EXPECT_EQ(battle.Mine()->Fury() > 0, isRewarded) << seconds;
    }
}

TEST(Atharina, CutsAFewAtATimeUntilSomethingStopsHer) {
    for (const bool isSilenced : {false, true}) {
        Battle battle({Hero("Atharina").At(2, 3).Level(130).Fury(100)},
                      {Dummy().At(2, 4).Level(130), Dummy().At(1, 3).Level(130), Dummy().At(3, 3).Level(130),
                       Dummy().At(2, 2).Level(130)});
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Run(0.7f);
        EXPECT_EQ(battle.Mine()->PercentDecreaseDamge(), 45);
        battle.Mine()->SetFury(0);
        if (isSilenced) battle.Mine()->DoSilent(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
        battle.Run(0.1f);
        float before = 0, after = 0;
        for (size_t i = 0; i < 4; ++i) before += Lost(battle.Enemy(i));
        battle.Run(1);
        for (size_t i = 0; i < 4; ++i) after += Lost(battle.Enemy(i));
        EXPECT_GT(before, 0);
        EXPECT_EQ(after > before, !isSilenced);
        EXPECT_EQ(battle.Mine()->PercentDecreaseDamge(), isSilenced ? 0 : 45);
        battle.Run(2);
        EXPECT_EQ(battle.Mine()->PercentDecreaseDamge(), 0);
        EXPECT_EQ(battle.errors, "");
    }
}

TEST(AthaBurned, GoesByTheStrengthOfItsVictim) {
    Battle battle({Dummy()}, {Dummy().Level(130)});
    AthaBurned burn;
    burn.PercentBasedOnAttack = 0.1f;
    burn.victim = battle.Enemy();
    burn.owner = battle.Mine();
    EXPECT_NEAR(burn.CalculateDamagedValue({}), battle.Enemy()->AttackDamage() * 0.1f, 0.01f);
}

}  // namespace
}  // namespace talvenor
