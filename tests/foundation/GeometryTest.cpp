#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "spare/AStarGrid.h"
#include "spare/CubicBezierCurve.h"
#include "spare/Math3d.h"
#include "spare/RollingArray.h"
#include "spare/SceneExtensions.h"
#include "support/EngineTest.h"

namespace talvenor {

TEST(RollingArray, KeepsTheLatest) {
    RollingArray<int> values(3);
    EXPECT_THROW(values.OldestElement(), std::out_of_range);
    for (int i = 1; i <= 4; ++i) values.Append(i);
    values[1] = 30;
    std::vector<int> all;
    for (int value : values) all.push_back(value);
    EXPECT_EQ(all, (std::vector<int>{2, 30, 4}));
    EXPECT_EQ(values.OldestElement() * 10 + values.LatestElement(), 24);
    EXPECT_THROW(values[3], std::out_of_range);
    values.Clear();
    EXPECT_TRUE(values.IsEmpty());
}

TEST(CubicBezierCurve, PointsAndNearestPoint) {
    const Vector3 arch[] = {{0, 0, 0}, {0, 1, 0}, {1, 1, 0}, {1, 0, 0}};
    CubicBezierCurve curve(arch);
    EXPECT_EQ(curve.GetPoint(0.5f), Vector3(0.5f, 0.75f, 0));
    EXPECT_EQ(curve.GetPoint(1), arch[3]);
    EXPECT_EQ(curve.GetTangent(0.5f), Vector3(0.5f, 0, 0));
    const Vector3 line[] = {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {3, 0, 0}};
    EXPECT_NEAR(CubicBezierCurve(line).GetClosestParam({3, 0, 0}, 0.001f), 1, 0.001);
    EXPECT_NEAR(CubicBezierCurve(line).GetClosestParam({1.5f, 2, 0}, 0), 0.5, 0.001);
    EXPECT_THROW(CubicBezierCurve(std::span(line, 3)), std::out_of_range);
}

TEST(Math3d, ProjectsPointsOnLines) {
    EXPECT_EQ(Math3d::ProjectPointOnLine({0, 0, 0}, {2, 0, 0}, {3, 5, 7}), Vector3(3, 0, 0));
    EXPECT_EQ(Math3d::ProjectPointOnLine({1, 2, 3}, {0, 0, 0}, {3, 5, 7}), Vector3(1, 2, 3));
}

TEST(AStarGrid, WalksAroundWhatIsTaken) {
    AStarGrid finder;
    Grid<int> open(3, 3);
    EXPECT_EQ(finder.FindPath(open, {0, 0}, {2, 2}), (List<Vector2Int>{{1, 1}, {2, 2}}));
    Grid<int> taken(4, 3);
    taken(1, 1) = taken(2, 2) = 1;
    EXPECT_EQ(finder.FindPath(taken, {0, 0}, {2, 2}).size(), 3u);
    EXPECT_EQ(taken(2, 2), 0);
    EXPECT_TRUE(finder.FindPath(taken, {-1, -1}, {1, 1}).empty());
    EXPECT_EQ(taken(1, 1), 1);

    std::string logged;
    LogWatcher watcher([&](LogLevel, std::string_view line) { logged = line; });
    Grid<int> wall(3, 1);
    wall(1, 0) = 1;
    EXPECT_TRUE(finder.FindPath(wall, {0, 0}, {2, 0}).empty());
    EXPECT_EQ(logged, "there is no path from (0, 0) to (2, 0) on map \n0\t1\t0\t");
}

struct SceneExtensionsTest : EngineTest {};

TEST_F(SceneExtensionsTest, TurnsLevelAndScalesInTheWorld) {
    auto parent = SceneObject::Create("parent"), child = SceneObject::Create("child", parent);
    parent->transform.SetLocalScale(Vector3(2));
    SceneExtensions::SetLossyScale(child, Vector3(3));
    EXPECT_EQ(child->transform.LocalScale(), Vector3(1.5f));
    GameObjectExtension::RotateToPosition(child, {5, 9, 0});
    EXPECT_TRUE(SamePlace(child->transform.Forward(), kRight));
    GameObjectExtension::RotateToPosition(child, {0, 9, 0});  // straight above: no way to face it
    EXPECT_TRUE(SamePlace(child->transform.Forward(), kRight));
    SceneExtensions::ResetLocal(child);
    EXPECT_EQ(child->transform.LocalRotation(), kNoRotation);
}

}  // namespace talvenor
