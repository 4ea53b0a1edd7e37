#include <gtest/gtest.h>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/KMathf.h"
#include "battle/targeting/InsideShape.h"
#include "battle/targeting/SimpleNavigation.h"
#include "engine/Loop.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"
#include "spare/skills/Rectange.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(HexDistance, CountsSteps) {
    const struct {
        Vector2Int a, b;
        int steps;
    } cases[] = {{{2, 3}, {2, 3}, 0}, {{2, 3}, {1, 2}, 1},  {{2, 3}, {2, 2}, 1}, {{2, 3}, {3, 2}, 2},
                 {{2, 2}, {2, 1}, 1}, {{2, 2}, {3, 1}, 1},  {{2, 2}, {1, 1}, 2}, {{2, 3}, {2, 0}, 3},
                 {{0, 6}, {0, 0}, 6}, {{3, 0}, {0, 3}, 5},  {{0, 3}, {5, 3}, 5}, {{0, 0}, {5, 6}, 8},
                 {{5, 0}, {0, 6}, 8}, {{-1, -1}, {0, 0}, 2}};
    for (const auto& [a, b, steps] : cases) {
        EXPECT_EQ(KMathf::RangeHexOdd_R(a, b), steps) << a.x << "," << a.y << " to " << b.x << "," << b.y;
        EXPECT_EQ(KMathf::RangeHexOdd_R(b, a), steps);
    }
}

TEST(CollisionCalculator, CirclesCollideWhenTheyTouch) {
    const Vector3 a{0, 0, 0}, above{3, 4, 0};
    EXPECT_TRUE(CollisionCalculator::CircleCollision(a, 2, above, 3));
    EXPECT_FALSE(CollisionCalculator::CircleCollision(a, 1, above, 3));
    EXPECT_TRUE(CollisionCalculator::CircleCollision(a, 1, above, 2, false));
}

TEST(Rectange, HoldsWhatLiesAlongItsWay) {
    const Rectange lane({0, 0}, {0, 10}, 2);
    EXPECT_TRUE(lane.Contains({0.5f, 3}));
    EXPECT_FALSE(lane.Contains({1.5f, 3}));
    EXPECT_FALSE(lane.Contains({0, 11}));
    EXPECT_TRUE(lane.Contains({1, 3}));
    EXPECT_FALSE(lane.Contains({1, 3}, true));
}

TEST(SimpleNavigation, GoesThereAndStops) {
    Loop::Reset();
    SceneObject::Create("timer")->Add<Timer>();
    SimpleNavigation& walker = SceneObject::Create("walker")->Add<SimpleNavigation>();
    walker.MoveTo({2, 0, 0}, 2, 360);
    Loop::Run(0.5);
    EXPECT_TRUE(walker.IsMovingOrPathing());
    EXPECT_NEAR(walker.GetTransform().Position().x, 1, 0.1f);
    EXPECT_NEAR(walker.CurrentSpeed(), 2, 0.001f);
    Loop::Run(1);
    EXPECT_FALSE(walker.IsMovingOrPathing());
    EXPECT_EQ(walker.CurrentSpeed(), 0);
    EXPECT_NEAR(walker.GetTransform().Forward().x, 1, 0.001f);
}

TEST(InsideShape, TellsWhoComesGoesAndStays) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    const Ref<ICharacter> first = battle.Enemy(0), second = battle.Enemy(1);
    InsideShape zone;
    std::string log;
    const auto write = [&](char what, const Characters& units) {
        for (const auto& unit : units) log += {what, unit == first ? '1' : '2', ' '};
    };
    zone.OnIntoZone.Add([&](KSkill::Caster, const Characters& units, const Visitors&) { write('+', units); });
    zone.OnMoveOut.Add([&](KSkill::Caster, const Characters& units, const Visitors&) { write('-', units); });
    zone.OnInZone.Add([&](KSkill::Caster, const Characters& units, const Visitors&) { write('=', units); });
    zone.OnCompleted.Add(
        [&](KSkill::Caster, const Characters& units, const Visitors&) { write('!', units); });
    for (const Characters& inside : {Characters{first}, {first}, {second}, {second}, {second}})
        zone.DoUpdate(battle.Mine(), inside, 0.5f, {});
    EXPECT_EQ(log, "+1 =1 =1 +2 -1 =2 !2 ");
}

}  // namespace
}  // namespace talvenor
