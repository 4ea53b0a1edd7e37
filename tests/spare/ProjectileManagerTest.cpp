/*
 * Launches projectiles in a small battle and reads from a string who was hit and in which order.
 * The launch carries a callback that appends one character per hit, and the flight settings are
 * built anew on each call, so a test may change them freely.
 */
#include <gtest/gtest.h>

#include "engine/scene/SceneObject.h"
#include "spare/ProjectileManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

struct ProjectileManagerTest : testing::Test {
    // Enemies 0 and 1 stand behind each other in the launcher's column x = 2; enemy 2 stands aside
    // at x = 5.
    Battle battle{{Dummy().At(2, 0)}, {Dummy().At(2, 4), Dummy().At(2, 6), Dummy().At(5, 4)}};
    std::string hits;

    ProjectileLaunch To(ProjectileMoveType type, const Battle::Unit& target) {
        return {.moveType = type,
                .launcher = &battle.Mine()->Owner(),
                .from = battle.Mine()->Position(),
                .target = &target->Owner(),
                .OnHit = [this](const Ref<SceneObject>& hit) {
                    // The launcher is m, the enemies are 0 to 2, and anything else stays a dash.
                    char who = '-';
                    if (hit == Ref<SceneObject>(&battle.Mine()->Owner())) who = 'm';
                    for (size_t i = 0; i < 3; ++i)
                        if (hit == Ref<SceneObject>(&battle.Enemy(i)->Owner()))
                            who = static_cast<char>('0' + i);
                    hits += who;
                }};
    }
    static std::shared_ptr<ProjectileData> Data() {
        return std::make_shared<ProjectileData>(
            ProjectileData{.CollisionSize = 0.6f, .LifeTime = 3, .StartingSpeed = 10});
    }
};

TEST_F(ProjectileManagerTest, PiercesEveryEnemyInItsWayOnce) {
    auto data = Data();
    data->IsHittingWhenFlying = true;
    ProjectileManager::LaunchAProjectile(data, To(ProjectileMoveType::StraightThrough, battle.Enemy(0)));
    // Longer than the LifeTime of 3, so a second hit on the same enemy would show up.
    battle.Run(4);
    EXPECT_EQ(hits, "01");
}

TEST_F(ProjectileManagerTest, ComesBack) {
    ProjectileManager::LaunchAProjectile(Data(), To(ProjectileMoveType::RollBack, battle.Enemy(2)));
    battle.Run(3);
    // The way back adds neither a second 2 nor an m for the launcher.
    EXPECT_EQ(hits, "2");
}

TEST_F(ProjectileManagerTest, GoesBackToThePoolHoweverItEnds) {
    auto data = Data();
    data->CustomAttributes["max_distance_can_fly"] = "1";
    const auto first =
        ProjectileManager::LaunchAProjectile(data, To(ProjectileMoveType::Chasing, battle.Enemy(1)));
    battle.Run(1);
    EXPECT_EQ(hits, "");
    // Getting the same object again shows that the first flight, which ended without a hit, gave
    // it back.
    EXPECT_EQ(ProjectileManager::LaunchAProjectile(data, To(ProjectileMoveType::Chasing, battle.Enemy(1))),
              first);
}

}  // namespace
}  // namespace talvenor
