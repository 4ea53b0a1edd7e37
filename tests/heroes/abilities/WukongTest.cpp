#include <gtest/gtest.h>

#include "battle/board/ChessManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/AIController.h"
#include "engine/core/Pooled.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(Wukong, GoesFromEnemyToEnemyAndThrowsEachIntoTheAirOnce) {
    Battle battle({Hero("Wukong").At(2, 3).Level(130).Fury(100)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(5, 5).Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    int thrown[2] = {};
    for (const size_t i : {0, 1}) battle.Enemy(i)->OnStun.Add(battle.Enemy(i), [&thrown, i] { ++thrown[i]; });
    battle.Run(4.5f);
    EXPECT_EQ(thrown[0], 1);
    EXPECT_EQ(thrown[1], 1);
    EXPECT_GT(Lost(battle.Enemy(0)), 0);
    EXPECT_GT(Lost(battle.Enemy(1)), 0);
    EXPECT_EQ(battle.errors, "");
}

TEST(Wukong, TakesNoCellThatHeIsTooSlowToReach) {
    Battle battle({Hero("Wukong").At(0, 0).Level(130).Fury(100)}, {Dummy().At(4, 6).Level(130)});
    battle.Mine()->Give(Stat::MovementSpeed, MakePooled<SoftCCValueTimer>(99.0f, 0.0f, -9.0f),
                        battle.Enemy());
    battle.Run(4.5f);
    EXPECT_EQ(battle.Mine()->GridPoint(), (Vector2Int{0, 0}));
    EXPECT_LT(battle.Mine()->Fury(), 100) << "he has used his ultimate";
}

TEST(Wukong, LeavesHisOldSelfBehindUntilItFalls) {
    Battle battle({Hero("Wukong").Idle().At(2, 3).Level(130)}, {Hero("Wukong").Idle().At(2, 4).Level(130)});
    const ChessManager& roster = *battle.Game().heroesManager;
    const ChessManager::Units heroes = roster.listHeroOnBoard;
    const size_t units = roster.listUnitOnBoard.size();
    battle.Run(0.5f);
    const Battle::Unit& wukong = battle.Mine();
    wukong->DoStun(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
    const float defence = wukong->Defense();
    wukong->Give(Stat::Defense, MakePooled<DebuffTimer_>(9.0f, -50.0f, 0.0f), battle.Enemy());
    wukong->OnTakeSkillDamage(
        {.amount = 0.6f * static_cast<float>(wukong->MaxHP()), .type = DamageType::Pure});
    battle.Run(0.1f);

    ASSERT_EQ(roster.listUnitOnBoard.size(), units + 1);
    const Battle::Unit old = roster.listUnitOnBoard.back()->Character();
    EXPECT_EQ(old->GridPoint(), (Vector2Int{2, 3}));
    EXPECT_NE(wukong->GridPoint(), old->GridPoint());
    EXPECT_FALSE(wukong->IsStunned());
    EXPECT_EQ(wukong->Defense(), defence);
    EXPECT_EQ(old->AttackDamage(), wukong->AttackDamage());
    EXPECT_NEAR(static_cast<float>(old->MaxHP()), static_cast<float>(wukong->MaxHP()) / 4, 1);
    EXPECT_EQ(roster.listHeroOnBoard, heroes) << "an illusion alone wins nothing";

    wukong->OnTakeSkillDamage({.amount = 1, .type = DamageType::Pure});
    battle.Run(0.1f);
    EXPECT_EQ(roster.listUnitOnBoard.size(), units + 1) << "once in a battle";
    AbilityManager::Instance().ClearAll();
    EXPECT_FALSE(old);
    EXPECT_EQ(roster.listHeroOnBoard, heroes);
    EXPECT_EQ(battle.errors, "");
}

}  // namespace
}  // namespace talvenor
