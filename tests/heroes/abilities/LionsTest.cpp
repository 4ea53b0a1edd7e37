#include <gtest/gtest.h>

#include "battle/units/BaseController.h"
#include "heroes/abilities/Lionias.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(Lionias, SmellsHowBadlyHisPreyIsHurt) {
    Battle battle({Hero("Lionias").Idle().Level(130)}, {Dummy().Level(130)});
    const auto speedAt = [&](float hp) {
        battle.Mine()->Controller().SetTarget(battle.Enemy());
        SetHp(battle.Enemy(), hp);
        battle.Run(0.1f);
        return battle.Mine()->AttackSpeed();
    };
    const float calm = speedAt(1);
    EXPECT_NEAR(speedAt(0.6f), calm * 1.25f, 0.01f);
    EXPECT_NEAR(speedAt(0.4f), calm * 1.7f, 0.01f);
    EXPECT_NEAR(speedAt(0.9f), calm, 0.01f);
}

TEST(Lionias, ScratchesOnceMoreWhenOneIsCritical) {
    for (const float chance : {-1.0f, 100.0f}) {
        Battle battle({Dummy()}, {Dummy().Level(130)});
        auto& scratches = battle.Make<LioniasUltimateLv2>();
        scratches.PercentCriticalRate = chance;
        scratches.PercentBasedOnCasterAttribute = 50;
        scratches.Duration = 0.9f;
        scratches.Interval = 0.2f;
        int blows = 0;
        for (float lost = 0; !scratches.IsCompleted; lost = Lost(battle.Enemy())) {
            scratches.DoUpdate(battle.Mine(), {battle.Enemy()}, 1.0f / 60, {});
            blows += Lost(battle.Enemy()) > lost;
        }
        EXPECT_EQ(blows, chance < 0 ? 5 : 6);
    }
}

TEST(Liona, GrowsAndTakesLessAndHealsAtTheEnd) {
    Battle battle({Hero("Liona").Idle().Level(130)}, {Dummy()});
    const Battle::Unit& liona = battle.Mine();
    const auto hurt = [&] {
        const float before = liona->CurrentHp();
        liona->OnTakeSkillDamage({.amount = 1000, .type = DamageType::Pure});
        return before - liona->CurrentHp();
    };
    constexpr float kBoss = 1.4f;  // the last enemies of a chapter are larger from the start
    const auto size = [&] { return liona->GetTransform().LocalScale().x; };
    liona->GetTransform().SetLocalScale(Vector3(kBoss));
    EXPECT_EQ(hurt(), 1000);
    SetHp(liona, 0.6f);
    hurt();
    EXPECT_EQ(hurt(), 750);
    battle.Run(8.5f);
    EXPECT_GT(size(), kBoss);
    const float before = Lost(liona);
    battle.Run(1);
    EXPECT_FLOAT_EQ(size(), kBoss);
    EXPECT_GT(before - Lost(liona), 0.09f * static_cast<float>(liona->MaxHP()));
    EXPECT_EQ(hurt(), 1000);
}

}  // namespace
}  // namespace talvenor
