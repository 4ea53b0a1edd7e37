#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(Swift, ShakesOffCursesAndGainsNoFuryMeanwhile) {
    Battle battle({Hero("Swift").At(2, 2).Level(130)}, {Dummy().At(2, 4).Level(130)});
    const Battle::Unit& swift = battle.Mine();
    swift->DoStun(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
    swift->SetFury(100);
    battle.Run(1);
    EXPECT_FALSE(swift->IsStunned());
    EXPECT_TRUE(swift->IsImmuned() && swift->IsImmortal() && swift->IsCantChangedPosition());
    swift->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure, .attacker = battle.Enemy()});
    EXPECT_FALSE(swift->IsDied());
    battle.Run(3);
    EXPECT_EQ(swift->Fury(), 0);
    battle.Run(4);
    EXPECT_FALSE(swift->IsImmuned() || swift->IsImmortal() || swift->IsCantChangedPosition());
    EXPECT_GT(swift->Fury(), 0);
}

}  // namespace talvenor
