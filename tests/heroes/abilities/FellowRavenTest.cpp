#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(FellowRaven, HealsTheFriendBeforeHimWithWhatHeTookFromAnEnemy) {
    for (const bool isBlocked : {false, true}) {
        Battle battle({Hero("FellowRaven").At(2, 1).Level(130).Fury(100), Dummy().At(2, 3).Level(130)},
                      {Dummy().At(2, 5).Level(130)});
        for (const Battle::Unit& unit : {battle.Mine(1), battle.Enemy()}) unit->SetRecovery(0);
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Mine(1)->SetCurrentHp(battle.Mine(1)->CurrentHp() - 1000);
        if (isBlocked)
            battle.Enemy()->DoIgnoreAllDamage(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Run(4);
        EXPECT_EQ(Lost(battle.Enemy()) > 100, !isBlocked);
        EXPECT_NEAR(1000 - Lost(battle.Mine(1)), 0.5f * Lost(battle.Enemy()), 5);
    }
}

}  // namespace talvenor
