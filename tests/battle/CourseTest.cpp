// A battle from its first step to its last, and the next one.

#include <gtest/gtest.h>

#include <bit>
#include <functional>

#include "battle/actions/Burns.h"
#include "battle/board/ChessManager.h"
#include "battle/services/ShieldManager.h"
#include "engine/Loop.h"
#include "foundation/Timer.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

/// Returns a hash of ten seconds of battle, with heroes that leap, throw, pull, charge and return to life.
uint64_t CourseAt(const std::function<void()>& frame) {
    const auto hero = [](const char* name) { return Hero(name).Level(130).Fury(100); };
    Battle battle({hero("Keepy"), hero("Lionidas"), hero("Leoric"), hero("Lynn")},
                  {hero("Golemus"), hero("ClockCrank"), hero("Leoric"), hero("Kha")});
    battle.Mine(2)->SetCurrentHp(100);  // dies soon, and comes back
    uint64_t course = 0;
    Timer::Instance()->LateUpdateAction.Add([&](float) {
        if (battle.Game().Steps() > 600) return;
        for (size_t i = 0; i < 4; ++i)
            for (const Battle::Unit& unit : {battle.Mine(i), battle.Enemy(i)})
                for (const float part :
                     {unit->CurrentHp(), unit->Fury(), unit->Position().x, unit->Position().z})
                    course = (course ^ std::bit_cast<uint32_t>(part)) * 0x100000001B3ull;
    });
    while (battle.Game().Steps() < 600) frame();
    EXPECT_EQ(battle.errors, "");
    return course;
}

TEST(Course, IsTheSameAtEveryPace) {
    const uint64_t expected = CourseAt([] { Loop::Frame(1.0 / 60); });
    EXPECT_EQ(CourseAt([] { Loop::Frame(1.0 / 30); }), expected);
    EXPECT_EQ(CourseAt([] { Loop::Frame(1.0 / 144); }), expected);
    int frames = 0;
    EXPECT_EQ(CourseAt([&] { Loop::Frame(++frames % 7 * 0.008); }), expected);
    EXPECT_EQ(CourseAt([&] {
                  Timer::SetTimeUpdate(++frames % 50 < 25 ? 60 : 120);
                  Loop::Frame(1.0 / 60);
              }),
              expected);
}

TEST(Course, IsLostWhenItTakesTooLong) {
    Battle battle({Dummy()}, {Dummy()});
    battle.Run(89.9f);
    EXPECT_FALSE(battle.Game().isEndGame);
    battle.Run(0.2f);
    EXPECT_EQ(battle.Game().battleResult, BattleResult::LOSE);
    EXPECT_EQ(battle.Game().Steps(), 90 * 60);
}

TEST(Course, IsOpenWhileAFallenHeroRises) {
    Battle battle({Hero("Leoric").Level(100).Idle(), Dummy()}, {Dummy()});
    const Battle::Unit& leoric = battle.Mine();
    battle.Run(0.1f);
    leoric->SetCurrentHp(0);
    battle.Run(0.5f);
    ASSERT_TRUE(leoric->IsResurrectting());
    Kill(battle.Mine(1));
    battle.Run(2.5f);
    EXPECT_FALSE(battle.Game().isEndGame);
    EXPECT_GT(leoric->CurrentHp(), 0);
    Kill(leoric);
    EXPECT_EQ(battle.Game().battleResult, BattleResult::LOSE);
}

TEST(Course, LeavesNothingBehind) {
    Battle battle({Hero("Bram")}, {Hero("Bram")});
    const Battle::Unit &winner = battle.Mine(), &loser = battle.Enemy();
    BleedBurned bleed;
    bleed.Duration_ = 8;
    bleed.Interval_ = 1;
    bleed.damageType = DamageType::Pure;
    bleed.PercentAttack = 1;
    BurnedDamagedManager::Apply(loser, Characters{winner}, bleed);
    ShieldManager::AddInstanceShield(winner, winner, 50, DamageType::All);
    EXPECT_EQ(ShieldManager::Instance().Comp(winner)->Total(), 50);
    loser->ImDead();
    EXPECT_EQ(battle.Game().battleResult, BattleResult::WIN);
    const float hp = winner->CurrentHp();
    battle.Run(10);
    EXPECT_EQ(winner->CurrentHp(), hp);

    battle.Game().heroesManager->ResetHeroFromRetry();
    battle.Game().StartBattle();
    EXPECT_FALSE(ShieldManager::Instance().Comp(winner));
    battle.Run(5);
    EXPECT_GT(Lost(winner), 0);
    EXPECT_GT(Lost(loser), 0);
}

}  // namespace
}  // namespace talvenor
