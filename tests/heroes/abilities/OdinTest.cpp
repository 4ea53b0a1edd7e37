#include <gtest/gtest.h>

#include "support/Blows.h"

namespace talvenor {

TEST(Odin, StrikesInTurnAndHarderEachTime) {
    Battle battle({Hero("Odin").At(2, 2).Level(12).Fury(100)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130)});
    const std::vector<float> blows = Blows(battle, 2, 3);
    ASSERT_EQ(blows.size(), 4);
    for (size_t i = 1; i < blows.size(); ++i) EXPECT_GT(blows[i], blows[i - 1]);
    EXPECT_GT(Lost(battle.Enemy()), 0);
    EXPECT_GT(Lost(battle.Enemy(1)), 0);
}

}  // namespace talvenor
