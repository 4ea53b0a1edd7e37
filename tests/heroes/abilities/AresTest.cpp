#include <gtest/gtest.h>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/KMathf.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

/// Returns true if nothing of his ultimate is left on him. He may be on his way to the next cell already.
bool IsAsBefore(const Battle::Unit& ares) {
    return ares->characterModel()->IsShown() && !ares->IsCantBeChosen() && !ares->IsIgnoreAllDamage() &&
           !ares->IsImmuned() &&
           KMathf::InRange(ares->GridPoint(), BoardGeometryHexagon::KGridFromPoint(ares->Position()), 1);
}

TEST(Ares, StrikesEveryoneOnHisWayOnce) {
    Battle battle({Hero("Ares").At(2, 1).Level(12).Fury(100)},
                  {Dummy().At(2, 3).Level(130), Dummy().At(2, 4).Level(130)});
    battle.Run(0.7f);
    battle.Mine()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    EXPECT_FALSE(battle.Mine()->IsDied()) << "nothing touches him in the sky";
    EXPECT_FALSE(battle.Mine()->characterModel()->IsShown());
    battle.Run(1.8f);
    const float one = 2.1f * battle.Mine()->AttackDamage();
    for (int i = 0; i < 2; ++i) EXPECT_LT(Lost(battle.Enemy(i)), 2.5f * one) << i;
    EXPECT_GT(Lost(battle.Enemy()), 0);
    EXPECT_TRUE(IsAsBefore(battle.Mine()));
    EXPECT_FALSE(battle.Enemy()->IsStunned());
}

TEST(Ares, ComesDownWhenHisTargetFallsMeanwhile) {
    Battle battle({Hero("Ares").At(2, 1).Level(130).Fury(100)},
                  {Dummy().At(2, 3), Dummy().At(4, 6).Level(130)});
    battle.Run(1);
    battle.Enemy()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    battle.Run(1.5f);
    EXPECT_TRUE(IsAsBefore(battle.Mine()));
    EXPECT_FALSE(battle.Mine()->IsPerformming());
}

}  // namespace
}  // namespace talvenor
