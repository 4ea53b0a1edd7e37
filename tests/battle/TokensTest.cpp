#include <gtest/gtest.h>

#include "battle/actions/AttributeActions.h"
#include "battle/actions/Debuff.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "spare/skills/SoulStats.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using TokenKind = SoftCCValueTimer::Kind;
using Unit = Battle::Unit;

void Resist(const Unit& unit, Stat stat) {
    unit->Give(stat, MakePooled<BuffConst_>(99.0f, 0.0f, 100.0f), unit);
}

// Whether a change of attack damage is still there, by the kind of its token.
TEST(Tokens, GoByTheirKind) {
    constexpr bool stays = true, gone = false;
    struct {
        const char* name;
        TokenKind kind;
        float percent, flat;
        bool afterRemovePositive, afterRemoveNegative, againstDebuffResistance, againstNegativeResistance;
    } const cases[] = {
        {"plain, better", TokenKind::Plain, 10, 0, gone, stays, stays, stays},
        {"plain, worse", TokenKind::Plain, -10, 0, stays, gone, gone, gone},
        {"plain, both", TokenKind::Plain, 10, -1, gone, gone, stays, gone},
        {"buff", TokenKind::Buff, 10, 0, gone, stays, stays, stays},
        {"buff for the worse", TokenKind::Buff, -10, 0, gone, gone, stays, gone},
        {"debuff", TokenKind::Debuff, -10, 0, stays, gone, gone, gone},
        {"debuff for the better", TokenKind::Debuff, 0, 5, gone, gone, stays, gone},
        {"lasting buff", TokenKind::BuffConst, 10, 0, stays, stays, stays, stays},
        {"lasting buff for the worse", TokenKind::BuffConst, -10, 0, stays, stays, stays, stays},
        {"lasting debuff", TokenKind::DebuffConst, -10, 0, stays, stays, stays, stays},
    };
    Battle battle({Dummy()}, {Dummy(), Dummy(), Dummy()});
    const Unit &cleansed = battle.Enemy(0), &steadfast = battle.Enemy(1), &calm = battle.Enemy(2);
    Resist(steadfast, Stat::DebuffResistance);
    Resist(calm, Stat::NegativeResistance);
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        const auto changes = [&](const Unit& unit, void (CCharacter::*cleanse)() = nullptr) {
            const auto token = MakePooled<SoftCCValueTimer>(99.0f, c.percent, c.flat, false, c.kind);
            const float before = unit->AttackDamage();
            unit->Give(Stat::AttackDamage, token, battle.Mine());
            if (cleanse) (unit.Get()->*cleanse)();
            const bool isChanged = unit->AttackDamage() != before;
            unit->TakeBack(Stat::AttackDamage, token, battle.Mine());
            EXPECT_EQ(unit->AttackDamage(), before);
            return isChanged;
        };
        EXPECT_EQ(changes(cleansed, &CCharacter::RemovePositiveEffect), c.afterRemovePositive);
        EXPECT_EQ(changes(cleansed, &CCharacter::RemoveNegativeEffect), c.afterRemoveNegative);
        EXPECT_EQ(changes(steadfast), c.againstDebuffResistance);
        EXPECT_EQ(changes(calm), c.againstNegativeResistance);
    }
}

TEST(Tokens, ACleanseKeepsLastingImmortality) {
    Battle battle({Dummy()}, {Dummy()});
    const Unit &unit = battle.Enemy(), &other = battle.Mine();
    const CCToken lasting = MakePooled<CCConst_>(9.0f), passing = MakePooled<CCValueTimer>(9.0f);
    unit->DoImmortal(lasting, unit);
    unit->DoImmortal(passing, other);
    unit->RemovePositiveEffect();
    EXPECT_TRUE(unit->Immortal.IsHaveTimer(lasting, unit));
    EXPECT_FALSE(unit->Immortal.IsHaveTimer(passing, other));
}

TEST(States, EndWithTheirTimeOrWhenTheyAreTakenBack) {
    Battle battle({Dummy()}, {Dummy()});
    const Unit& unit = battle.Enemy();
    for (const auto& [name, value] : NamesOf<HardState>().entries) {
        SCOPED_TRACE(name);
        const auto state = static_cast<HardState>(value);
        unit->ResetCCData();
        EXPECT_FALSE(unit->IsIn(state));
        const CCToken brief = MakePooled<CCValueTimer>(1.0f), forced = MakePooled<CCValueTimer>(0.0f, true);
        EXPECT_TRUE(unit->Give(state, brief, unit));
        battle.Run(1.1f);
        EXPECT_EQ(unit->IsIn(state), name.starts_with("DontReceive")) << "only these last until taken back";
        unit->TakeBack(state, brief, unit);
        EXPECT_TRUE(unit->Give(state, forced, unit));
        battle.Run(1.1f);
        EXPECT_TRUE(unit->IsIn(state));
        unit->TakeBack(state, forced, unit);
        EXPECT_FALSE(unit->IsIn(state));
    }
}

TEST(States, AreRefusedByAUnitThatHasBecomeImmuneInThem) {
    Battle battle({Dummy()}, {Dummy()});
    const Unit& unit = battle.Enemy();
    const auto token = [] { return MakePooled<CCValueTimer>(1.0f); };
    EXPECT_TRUE(unit->Give(HardState::AirBone, token(), unit));
    unit->DoImmune(token(), unit);
    EXPECT_FALSE(unit->Give(HardState::AirBone, token(), unit)) << "or else it would be thrown again";
}

TEST(RemoveNegativeEffect, LeavesDefenceAndLegs) {
    Battle battle({Dummy()}, {Dummy()});
    const Unit& enemy = battle.Enemy();
    const auto stats = [&] {
        battle.Run(1.0f / 60);  // the movement speed is updated once a step
        return std::array{enemy->AttackSpeed(), enemy->MovementSpeed(), enemy->Defense()};
    };
    const auto before = stats();
    Debuff::Apply(std::make_shared<D_Slow>(9.0f, 20.0f, 20.0f), enemy, battle.Mine());
    Debuff::Apply(std::make_shared<D_Def>(9.0f, 20.0f), enemy, battle.Mine());
    const auto weakened = stats();
    for (size_t i = 0; i < before.size(); ++i) EXPECT_FLOAT_EQ(weakened[i], before[i] * 0.8f);
    enemy->DoStun(MakePooled<CCValueTimer>(9.0f), battle.Mine());
    battle.Act(battle.Make<KSkill::RemoveNegativeEffect>());
    EXPECT_EQ(stats(), (std::array{before[0], weakened[1], weakened[2]}));
    EXPECT_FALSE(enemy->IsStunned());
}

TEST(RemoveNegativeEffect, EndsAStoneOnce) {
    Battle battle({Dummy()}, {Dummy()});
    const Unit& enemy = battle.Enemy();
    int ends = 0;
    for (const bool isFirst : {true, false}) {
        const CCToken token = MakePooled<CCValueTimer>(9.0f);
        if (isFirst) token->DoTrue.Add([&] { ++ends; });
        enemy->DoStone(token, battle.Mine());
        enemy->RemoveNegativeEffect();
        EXPECT_FALSE(enemy->IsIntoStone());
    }
    EXPECT_EQ(ends, 1);
}

TEST(StealAttribute, GetsNothingFromWhoLosesNothing) {
    for (const auto resistance : {Stat::DebuffResistance, Stat::NegativeResistance}) {
        Battle battle({Dummy()}, {Dummy()});
        Resist(battle.Enemy(), resistance);
        auto& theft = battle.Make<KSkill::StealAttribute>();
        theft.SoftProperties = {{"ModifyAttackDamage", SoftCCValueTimer(9, -10, 0)}};
        const float before = battle.Mine()->AttackDamage();
        battle.Act(theft);
        EXPECT_EQ(battle.Mine()->AttackDamage(), before);
    }
}

// --- By name

/// Changes every stat in both ways that skills have: by a timed effect on `stat`, and directly by `number`.
TEST(ModifierAttribute, ChangesWhatItNamesAndGivesItBack) {
    struct {
        const char *stat, *number;
    } const cases[] = {
        {"ModifyPercentDecreaseDamge", "PercentDecreaseDamge"},
        {"ModifyAttackDamage", "AttackDamage"},
        {"ModifyMagicResist", "MagicResist"},
        {"ModifyPhysicResist", "PhysicResist"},
        {"ModifyAttackSpeed", "AttackSpeed"},
        {"ModifyLifeLeech", "LifeLeech"},
        {"ModifyCriticalRate", "CriticalRate"},
        {"ModifyDefense", "Defense"},
        {"ModifyEvasion", "Evasion"},
        {"ModifyRecovery", "Recovery"},
        {"ModifyRecoveryBasedOnMissingHealth", "PercentRecoveryBasedOnMissingHealth"},
        {"ModifyMovementSpeed", "MovementSpeed"},
        {"ModifyPercentManaRegen", "PercentManaRecover"},
        {"ModifyPercentHealingIsAmplified", "PercentHealingIsAmplified"},
        {"ModifyPercentShieldingIsAmplified", "PercentShieldingIsAmplified"},
        {"ModifyPercentExtraCriticalDamage", "PercentExtraCriticalDamage"},
        {"ModifyPercentDamageDeal", "PercentDamageDeal"},
        {"ModifyPercentDecreaseSkillDamage", "PercentDecreaseSkillDamage"},
    };
    Battle battle({Dummy()}, {Dummy()});
    for (const auto& c : cases) {
        SCOPED_TRACE(c.number);
        const auto read = [&] {
            battle.Run(1.0f / 60);
            return UnitNumber::Find(c.number)->get(*battle.Enemy());
        };
        const float before = read();
        auto& timed = battle.Make<KSkill::ModifierAttribute>();
        timed.SoftProperties = {{c.stat, SoftCCValueTimer(99, 0, 1)}};
        auto& plain = battle.Make<KSkill::ModifierAttribute>();
        plain.PropertiesChanged = {{c.number, 0.5f, 50}};
        battle.Act(timed);
        EXPECT_FLOAT_EQ(read(), before + 1);
        battle.Act(plain);
        EXPECT_FLOAT_EQ(read(), (before + 1) * 1.5f + 0.5f);
        plain.Remove(battle.Mine(), {battle.Enemy()}, {});
        EXPECT_FLOAT_EQ(read(), before + 1);
        timed.Remove(battle.Mine(), {battle.Enemy()}, {});
        EXPECT_FLOAT_EQ(read(), before);
    }
    EXPECT_EQ(battle.errors, "");
}

TEST(SoulStats, AreATenthOfTheOwners) {
    Battle battle({Dummy()}, {Dummy()});
    battle.Mine()->AttributeRef->baseAttr.atkDamage = 126;
    EXPECT_EQ(SoulStats{battle.Mine()}.StatsReceive().atkDamage, 13);
}

}  // namespace
}  // namespace talvenor
