#include <gtest/gtest.h>

#include "support/Blows.h"

namespace talvenor {

TEST(MrsHazard, HasAnOrbThatRollsOnBesideAndBehindItsVictims) {
    const auto hit = [](std::initializer_list<Hero> enemies) {
        Battle battle({Hero("MrsHazard").At(2, 2).Level(61)}, enemies);
        return Blows(battle, enemies.size(), 10).size();
    };
    const auto dummy = [](int column, int row) { return Dummy().At(column, row).Level(130); };
    EXPECT_EQ(hit({dummy(2, 3)}), 1) << "nobody is hit twice in a row";
    EXPECT_EQ(hit({dummy(2, 3), dummy(2, 5)}), 2) << "it doesn't turn back";
    EXPECT_EQ(hit({dummy(2, 3), dummy(2, 4), dummy(2, 5), dummy(2, 6)}), 3);
    EXPECT_EQ(hit({dummy(1, 4), dummy(2, 4), dummy(3, 4)}), 3);
}

TEST(MrsHazard, PoursASecondCup) {
    Battle battle({Hero("MrsHazard").Level(130).Fury(100)}, {Rock()});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), nullptr);
    battle.Run(8);
    const float first = Lost(battle.Enemy());
    battle.Run(4);
    EXPECT_GT(Lost(battle.Enemy()), first) << "when the first one has worn off";
}

}  // namespace talvenor
