#include <gtest/gtest.h>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/board/KMathf.h"
#include "engine/scene/SceneObject.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Jubaba, MakesWhoeverStrikesHimHopOnce) {
    for (const bool isCured : {false, true}) {
        Battle battle({Hero("Jubaba").Idle().At(2, 2).Level(130)}, {Dummy().At(2, 3).Level(130)});
        const Battle::Unit& victim = battle.Enemy();
        const auto isHexed = [&] {
            for (int blow = 0; blow < 60 && !victim->IsHexed(); ++blow) Strike(victim, battle.Mine());
            return victim->IsHexed();
        };
        const Vector2Int before = victim->GridPoint();
        ASSERT_TRUE(isHexed());
        battle.Run(0.5f);
        EXPECT_FALSE(victim->GridPoint() == before);
        EXPECT_FALSE(victim->characterModel()->IsShown());
        if (isCured) victim->RemoveNegativeEffect();
        battle.Run(isCured ? 1 : 3);
        EXPECT_FALSE(victim->IsHexed());
        EXPECT_TRUE(victim->characterModel()->IsShown());
        EXPECT_TRUE(KMathf::InRange(victim->GridPoint(),
                                    BoardGeometryHexagon::KGridFromPoint(victim->Position()), 0));
        EXPECT_FALSE(isHexed());
    }
}

TEST(Jubaba, HasWardsForAWhile) {
    Battle battle({Hero("Jubaba").At(2, 2).Level(130).Fury(100)}, {Dummy().At(2, 4).Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    const auto& units = battle.Game().heroesManager->listUnitOnBoard;
    const size_t before = units.size();
    battle.Run(1);
    EXPECT_EQ(units.size(), before + 3);
    battle.Run(5);
    const float lost = Lost(battle.Enemy());
    EXPECT_GT(lost, 300);
    battle.Run(5);
    const float end = Lost(battle.Enemy());
    battle.Run(2);
    EXPECT_LE(Lost(battle.Enemy()), end);
    EXPECT_EQ(battle.errors, "");
}

}  // namespace talvenor
