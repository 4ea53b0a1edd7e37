#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(Odin, StrikesInTurnAndHarderEachTime) {
    Battle battle({Hero("Odin").At(2, 2).Level(12).Fury(100)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
    std::vector<float> blows;
    float before = 0;
    for (int step = 0; step < 180; ++step) {
        battle.Run(1.0f / 60);
        const float lost = Lost(battle.Enemy()) + Lost(battle.Enemy(1));
        if (lost > before + 9) blows.push_back(lost - before);
        before = lost;
    }
    ASSERT_EQ(blows.size(), 4);
    for (size_t i = 1; i < blows.size(); ++i) EXPECT_GT(blows[i], blows[i - 1]);
    EXPECT_GT(Lost(battle.Enemy()), 0);
    EXPECT_GT(Lost(battle.Enemy(1)), 0);
}

}  // namespace talvenor
