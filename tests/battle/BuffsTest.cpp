#include <gtest/gtest.h>

#include "battle/services/HealingSystem.h"
#include "engine/core/Pooled.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

using Unit = Battle::Unit;

float AttackSpeed(const Unit& unit) { return unit->AttackSpeed(); }
float AttackRange(const Unit& unit) { return unit->AttackRange(); }
float MaxHP(const Unit& unit) { return static_cast<float>(unit->MaxHP()); }
float SkillNumber(const Unit& unit) { return FlatValue(100).Accept(unit->GetPowerSpellFactor()); }
float FuryByAHit(const Unit& unit) {
    unit->SetFury(0);
    unit->OnTakeSkillDamage({.amount = 100, .type = DamageType::Pure});
    return unit->Fury();
}
float HealedBy100(const Unit& unit) {
    unit->SetCurrentHp(100);
    HealingSystem::Heal(unit, {unit}, 100, {}, 0);
    return unit->CurrentHp() - 100;
}

/// Uses an ability of one second on an enemy. Compares a value of that unit with what it was before: during
/// the ability, and afterwards.
TEST(Buffs, HoldAsLongAsTheyShouldAtEveryUse) {
    struct {
        const char* action;
        float (*value)(const Unit&);
        float meanwhile, afterwards;
    } const cases[] = {
        {R"("BuffAttackSpeed", "Percent": 20, "Duration": 0.9)", AttackSpeed, 0.8f, 1},
        {R"("DebuffDecreaseAttackSpeed", "Percent": 20, "Duration": 0.9)", AttackSpeed, 0.8f, 1},
        {R"("DebuffDontReceiveMana")", FuryByAHit, 0, 1},
        {R"("DebuffHealing")", HealedBy100, 0.5f, 1},
        {R"("IncreaseMaxHP", "PercentMaxHP": 0.1)", MaxHP, 1.1f, 1.1f},
        {R"("ModifyAttackRange", "range": 3, "IsResetWhenCompleted": true)", AttackRange, 4, 1},
        {R"("SpellPower", "IsRemoveWhenEndSkill": true, "upgradePowerSpell": {"modifierDamaged": {"factor": 3},
             "canCritical": {"factor": 1}})",
         SkillNumber, 3, 1},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.action);
        Battle battle({Dummy().At(2, 2)}, {Dummy().At(2, 3)});
        battle.Enemy()->SetAttackRange(1);
        battle.Enemy()->Give(Stat::MaxHP, MakePooled<BuffConst_>(99.0f, 50.0f, 0.0f), battle.Enemy());
        const TriedAbility buff(battle.Mine(), kNearestEnemy, std::string(R"({"$type": )") + c.action + "}",
                                1);
        for (int use = 0; use < 2; ++use) {
            const float before = c.value(battle.Enemy());
            buff.Use();
            battle.Run(0.5f);
            EXPECT_NEAR(c.value(battle.Enemy()), before * c.meanwhile, before * 0.001f);
            battle.Run(0.6f);
            EXPECT_NEAR(c.value(battle.Enemy()), before * c.afterwards, before * 0.001f);
        }
        EXPECT_EQ(battle.errors, "");
    }
}

}  // namespace
}  // namespace talvenor
