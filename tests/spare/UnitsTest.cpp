/*
 * Checks three small battle rules on their own: unreduced damage, the fury that damage would
 * bring, and a healing rune applied to a hero's stored state.
 */
#include <gtest/gtest.h>

#include "battle/services/ManaReceiveSystem.h"
#include "spare/DamageAbleSystem.h"
#include "spare/Recovery_Percent_HP_Status.h"
#include "support/Battle.h"

namespace talvenor {

TEST(DamageAbleSystemTest, TakesHpOffAsTheyAre) {
    Battle battle{{Dummy()}, {Rock()}};
    const Battle::Unit& victim = battle.Enemy();
    std::vector<int> told;
    victim->OnPrevCalculateHp.Add([&](const auto&, int before, int after) { told = {before, after}; });
    EXPECT_EQ(DamageAbleSystem::Result(battle.Mine(), victim, 250000), 250000);
    EXPECT_EQ(Lost(victim), 250000);
    // The listener is told percentages: 250000 lost of 1000000 HP leaves 75 of 100.
    EXPECT_EQ(told, (std::vector{100, 75}));
    // Only 750000 HP are left, yet the result is the full damage and not the part that was needed.
    EXPECT_EQ(DamageAbleSystem::Result(battle.Mine(), victim, 2000000), 2000000);
    EXPECT_TRUE(victim->IsDied());
}

TEST(ManaReceiveSystemTest, TellsWhatDamageWillBring) {
    Battle battle{{Dummy()}, {Rock()}};
    BaseCharacter& victim = *battle.Enemy();
    const float before = victim.Fury();
    EXPECT_EQ(ManaReceiveSystem::FuryFromDamage(victim, 100000), 5);
    // In proportion to the line above this would be 0.75, and it brings nothing.
    EXPECT_EQ(ManaReceiveSystem::FuryFromDamage(victim, 15000), 0);
    EXPECT_EQ(victim.Fury(), before);
}

TEST(RecoveryPercentHpStatusTest, HealsWhoeverIsChosen) {
    Recovery_Percent_HP_Status rune;
    rune.value = 0.3f;
    BattleHeroInfo hero{.hpPercent = 0.5f};
    rune.OnApplyToBattleHero(hero);
    EXPECT_FLOAT_EQ(hero.hpPercent, 0.8f);
    rune.OnApplyToBattleHero(hero);
    // 0.8 + 0.3 would be 1.1; the share stops at 1.
    EXPECT_EQ(hero.hpPercent, 1);
}

}  // namespace talvenor
