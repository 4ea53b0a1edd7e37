#include <gtest/gtest.h>

#include "heroes/abilities/Madhawk.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Madhawk, HasAHawkThatStrikesAsHeDoes) {
    Battle battle({Hero("Madhawk").Idle().Level(130)}, {Dummy().Level(130)});
    battle.Mine()->SetCriticalRate(0);
    battle.Mine()->OriginCirticalRate = 0;
    auto& hawk = battle.Make<MadhawkPassive>();
    const auto strikes = [&](float share) {
        const float before = Lost(battle.Enemy());
        hawk.PercentBasedOnCasterAttribute = share;
        battle.Act(hawk);
        return Lost(battle.Enemy()) - before;
    };
    const float whole = strikes(1);
    EXPECT_GT(whole, 100);
    EXPECT_LT(strikes(0.5f), whole * 0.6f);
    EXPECT_EQ(battle.Mine()->Fury(), 0);
}

}  // namespace talvenor
