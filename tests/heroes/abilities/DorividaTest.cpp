#include <gtest/gtest.h>

#include "support/Battle.h"

namespace talvenor {

TEST(Dorivida, SweepsEverybodyAroundOnceInAWhile) {
    Battle battle({Hero("Dorivida").At(2, 3).Level(130)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(1, 3).Level(130), Dummy().At(5, 6).Level(130)});
    // Keeps him from using his ultimate, which silences, too.
    battle.Mine()->PrevExecuteManaChange.Add(battle.Mine(), [](int) { return 0; });
    battle.Run(6.5f);
    const float first = Lost(battle.Enemy(0)), second = Lost(battle.Enemy(1));
    EXPECT_TRUE(first == 0 || second == 0) << "plain blows have one victim";
    int silenced[2] = {};
    for (const size_t i : {0, 1})
        battle.Enemy(i)->OnSilent.Add(battle.Enemy(i), [&silenced, i] { ++silenced[i]; });
    battle.Run(2.5f);
    EXPECT_TRUE(Lost(battle.Enemy(0)) > first && Lost(battle.Enemy(1)) > second);
    EXPECT_EQ(silenced[0] + silenced[1], 1);
    EXPECT_EQ(Lost(battle.Enemy(2)), 0);
}

}  // namespace talvenor
