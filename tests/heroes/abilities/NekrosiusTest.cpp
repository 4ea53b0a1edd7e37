#include <gtest/gtest.h>

#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "heroes/abilities/Nekrosius.h"
#include "support/Battle.h"

namespace talvenor {

TEST(Nekrosius, SpoilsTheAirAroundHimWhileHeLives) {
    Battle battle({Hero("Nekrosius").Idle().At(2, 2).Level(130)}, {Dummy().At(2, 3).Level(130)});
    const Battle::Unit& victim = battle.Enemy();
    const float armour = victim->PhysicResist();
    const auto isSpoilt = [&] {
        battle.Run(0.6f);
        const bool isRusty = victim->PhysicResist() == armour - 15;
        EXPECT_EQ(victim->ReceiveBuffHP(100, 0), isRusty ? 45 : 100);
        return isRusty;
    };
    const auto goTo = [&](Vector2Int cell) {
        Displacement::Begin(victim, BoardGeometryHexagon::KPointFromGrid(cell));
        Displacement::End(victim);
    };
    EXPECT_TRUE(isSpoilt());
    EXPECT_TRUE(isSpoilt());
    EXPECT_EQ(Lost(victim), 0);
    goTo({2, 6});
    EXPECT_FALSE(isSpoilt());

    const Ref<NekrosiusAbility1> aura =
        battle.Mine()
            ->skillController->FindSkillBasedOnAbility(typeid(NekrosiusAbility1))
            ->AbilityController_->CurrentState()
            .As<NekrosiusAbility1>();
    aura->isSignatureBurn = true;
    aura->percentMaxHPBurn = 5;
    goTo({2, 3});
    EXPECT_TRUE(isSpoilt());
    EXPECT_GT(Lost(victim), 0) << "it burns, too";
    battle.Mine()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    EXPECT_FALSE(isSpoilt());
    const float lost = Lost(victim);
    battle.Run(2);
    EXPECT_EQ(Lost(victim), lost);
}

}  // namespace talvenor
