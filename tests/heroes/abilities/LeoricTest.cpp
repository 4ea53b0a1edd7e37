#include <gtest/gtest.h>

#include "heroes/abilities/Leoric.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Leoric, SendsHisCurseFromWhereItsBearerFell) {
    Battle battle({Hero("Leoric").Idle().At(0, 0)}, {Dummy().At(2, 4)});
    auto& curse = battle.Make<LeoricCurseProjectileAction>();
    curse.actionWhenHitEnemies = {&battle.Make<Tally>()};
    curse.kind.Speed = 4;
    Tally::count = 0;
    const Vector3 near = battle.Enemy()->Position() + Vector3{2, 0, 0};
    curse.ActWithStartPosition(battle.Mine(), {battle.Enemy()}, near, {});
    for (int step = 0; step < 50; ++step) curse.DoUpdate(battle.Mine(), {battle.Enemy()}, 1.0f / 60, {});
    EXPECT_EQ(Tally::count, 1) << "it would still be on its way from him";
    EXPECT_TRUE(curse.IsCompleted);
    curse.Reset();
}

TEST(Leoric, DoesNothingMoreWhenHeIsFelledRightAfterHisComeback) {
    Battle battle({Hero("Leoric").Level(100).At(2, 3), Rock().At(0, 0)}, {Rock().At(2, 4)});
    const Battle::Unit& leoric = battle.Mine();
    battle.Run(0.5f);
    leoric->SetCurrentHp(0);
    battle.Run(2.3f);
    ASSERT_TRUE(leoric->IsAlive() && leoric->IsGhosted());
    leoric->SetFury(100);
    leoric->SetCurrentHp(0);
    int skills = 0;
    leoric->OnUseSkill.Add([&](const auto&, const auto&) { ++skills; });
    leoric->SetFury(100);
    battle.Run(1);
    EXPECT_FALSE(leoric->IsAlive());
    EXPECT_EQ(skills, 0);
}

}  // namespace talvenor
