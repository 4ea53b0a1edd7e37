#include <gtest/gtest.h>

#include "battle/actions/ShieldActions.h"
#include "battle/services/ShieldManager.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Timble, HardensAndEarnsAShieldAgainAndAgain) {
    Battle battle({Hero("Timble").Idle().Level(130)}, {Dummy()});
    const Battle::Unit& timble = battle.Mine();
    const auto isShielded = [&] {
        for (int blow = 0; blow < 8; ++blow) Strike(battle.Enemy(), timble);
        battle.Run(0.1f);
        return ShieldManager::Instance().Comp(timble) && ShieldManager::Instance().Comp(timble)->Total() > 0;
    };
    battle.Run(0.1f);
    const float soft = timble->Defense();
    EXPECT_TRUE(isShielded());
    EXPECT_NEAR(timble->Defense(), soft * 1.36f, 1);
    battle.Make<KSkill::BreakShield>().Act(battle.Enemy(), {timble}, {});
    battle.Run(5);
    EXPECT_FALSE(isShielded());
    battle.Run(6);
    EXPECT_TRUE(isShielded());
    battle.Run(9);
    EXPECT_NEAR(timble->Defense(), soft, 1);
}

}  // namespace talvenor
