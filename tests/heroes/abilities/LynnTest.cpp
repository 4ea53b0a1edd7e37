#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(Lynn, HasArrowsThatLeapOnToTwoMore) {
    for (const bool isUltimate : {false, true}) {
        Battle battle({Hero("Lynn").At(2, 2).Level(130).Fury(isUltimate ? 100 : 0)},
                      {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130), Dummy().At(1, 4).Level(130),
                       Dummy().At(2, 5).Level(130)});
        battle.Run(4);
        int struck = 0;
        for (size_t i = 0; i < 4; ++i) struck += Lost(battle.Enemy(i)) > 0;
        EXPECT_EQ(struck, isUltimate ? 3 : 1);
        EXPECT_EQ(battle.Mine()->Fury() == 0, isUltimate);
        battle.Run(8);
        if (isUltimate) EXPECT_GT(battle.Mine()->Fury(), 0);
        EXPECT_EQ(battle.errors, "");
    }
}

}  // namespace talvenor
