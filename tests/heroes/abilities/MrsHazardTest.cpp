#include <gtest/gtest.h>

#include "support/Blows.h"

namespace talvenor {

TEST(MrsHazard, HasAnOrbThatRollsOnBehindItsVictims) {
    const auto hit = [](std::initializer_list<Hero> enemies) {
        Battle battle({Hero("MrsHazard").At(2, 2).Level(21)}, enemies);
        return Blows(battle, enemies.size(), 10).size();
    };
    const auto dummy = [](int column, int row) { return Dummy().At(column, row).Level(130); };
    EXPECT_EQ(hit({dummy(2, 3)}), 1) << "nobody is hit twice in a row";
    EXPECT_EQ(hit({dummy(2, 3), dummy(2, 5)}), 2) << "it doesn't turn back";
    EXPECT_EQ(hit({dummy(2, 3), dummy(2, 4), dummy(2, 5), dummy(2, 6)}), 3);
}

}  // namespace talvenor
