#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(MrsHazard, HasAnOrbThatRollsOnBehindItsVictims) {
    const Hero hazard = Hero("MrsHazard").At(2, 2).Level(21);
    const auto hit = [&](std::initializer_list<Hero> enemies) {
        Battle battle({hazard}, enemies);
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        int blows = 0;
        float before = 0;
        for (int step = 0; step < 60 * 10; ++step) {
            battle.Run(1.0f / 60);
            float lost = 0;
            for (size_t i = 0; i < enemies.size(); ++i) lost += Lost(battle.Enemy(i));
            blows += lost > before + 1;
            before = lost;
        }
        EXPECT_EQ(battle.errors, "");
        return blows;
    };
    const auto dummy = [](int column, int row) { return Dummy().At(column, row).Level(130); };
    EXPECT_EQ(hit({dummy(2, 3)}), 1) << "nobody is hit twice in a row";
    EXPECT_EQ(hit({dummy(2, 3), dummy(2, 5)}), 2) << "it doesn't turn back";
    EXPECT_EQ(hit({dummy(2, 3), dummy(2, 4), dummy(2, 5), dummy(2, 6)}), 3);
}

}  // namespace talvenor
