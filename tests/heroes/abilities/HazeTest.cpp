#include <gtest/gtest.h>

#include "support/Blows.h"

namespace talvenor {
TEST(Haze, HasAnOrbThatDriftsOnAndGrows) {
    const Hero haze = Hero("Haze").At(2, 2).Fury(100), near = Dummy().At(0, 4).Level(130);
    Battle two({Hero(haze).Level(10)}, {near, Dummy().At(1, 4).Level(130)});
    EXPECT_EQ(Blows(two, 2, 5).size(), 4);
    EXPECT_GT(two.Enemy(1)->CurrentHp(), 0);
    Battle one({Hero(haze).Level(10)}, {near, Dummy().At(5, 6).Level(130)});
    EXPECT_EQ(Blows(one, 2, 5).size(), 1) << "it goes to nobody twice in a row";

    Battle grown({Hero(haze).Level(130)}, {near, Dummy().At(1, 4).Level(130)});
    const std::vector<float> blows = Blows(grown, 2, 5);
    ASSERT_EQ(blows.size(), 6) << "the first is the burst that follows every skill";
    for (size_t i = 2; i < blows.size(); ++i) EXPECT_GT(blows[i], blows[i - 1]);
}

}  // namespace talvenor
