#include <gtest/gtest.h>

#include "battle/actions/Resurrection.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Ragnuk, RaisesShrinesWhileHeLivesAndAgainWhenHeIsBack) {
    const auto stout = [](int column, int row) { return Dummy().At(column, row).Level(130); };
    Battle battle(
        {Hero("Ragnuk").Idle().At(0, 0).Level(130), stout(1, 1), stout(2, 1), stout(3, 1), stout(4, 1),
         stout(1, 2), stout(2, 2)},
        {stout(3, 3), stout(4, 3), stout(1, 4), stout(2, 4), stout(3, 4), stout(4, 4), stout(2, 5)});
    float struck = 0, healed = 0;
    const auto changes = [&] {
        const float before = struck + healed;
        for (size_t i = 0; i < 7; ++i) {
            for (const Battle::Unit& unit : {battle.Mine(i), battle.Enemy(i)}) {
                unit->SetRecovery(0);
                if (i > 0 || unit == battle.Enemy())
                    unit->SetCurrentHp(static_cast<float>(unit->MaxHP()) - 900);
            }
        }
        battle.Run(25);
        for (size_t i = 0; i < 7; ++i) {
            struck += std::max(0.0f, Lost(battle.Enemy(i)) - 900);
            if (i > 0) healed += 900 - Lost(battle.Mine(i));
        }
        return struck + healed > before;
    };
    EXPECT_TRUE(changes());
    battle.Mine()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    EXPECT_FALSE(changes());
    KExecuteUnit::OnResurrect(battle.Mine(1), battle.Mine(), {0, 0}, 500);
    EXPECT_TRUE(changes());
    EXPECT_GT(struck, 0);
    EXPECT_GT(healed, 0);
}

}  // namespace talvenor
