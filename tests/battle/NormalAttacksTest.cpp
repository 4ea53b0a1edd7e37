#include <gtest/gtest.h>

#include "battle/actions/NormalAttackEffects.h"
#include "battle/targeting/BaseProjectile.h"
#include "battle/units/BaseController.h"
#include "engine/scene/Scenes.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

struct NormalAttacks : testing::Test {
    Battle battle{{Dummy().At(2, 2)}, {Dummy().At(2, 3).Level(200), Dummy().At(3, 3).Level(200)}};
    Ref<KSkill::Action> action;

    NormalAttacks() { battle.Mine()->OriginCirticalRate = -1; }
    void Give(const std::string& json) {
        action = CopyForBattle(Written<KSkill::Action>(json));
        action->Act(battle.Mine(), {battle.Mine()}, {});
    }
    BasicAttack SetOut() { return talvenor::SetOut(battle.Mine(), battle.Enemy()); }
    /// Attacks the enemy. Returns the damage before the victim's protection, 0 for a miss.
    float Strike() {
        const BasicAttack attack = SetOut();
        const float before = battle.Enemy()->CurrentHp();
        battle.Enemy()->Controller().TakeMeleAttack(attack);
        return battle.Enemy()->CurrentHp() < before ? attack->dmgDealt : 0;
    }
};

TEST_F(NormalAttacks, FireTheirEffectsInTime) {
    struct Case {
        const char* type;
        int every, times;
        const char *attacks, *fires;  // 'h' hits, 'm' misses; '!' fires, '.' doesn't
    };
    for (const Case& c :
         {Case{"OnTarget", 3, -1, "hhhhhhhhh", "..!..!..!"},
          Case{"OnTarget", 3, -1, "hhmhhhhhh", "......!.."}, Case{"OnTarget", 1, 2, "hmhh", "!..!"},
          Case{"OnCaster", 3, -1, "hhhhhhhh", ".!..!..!"}, Case{"OnCaster", 1, -1, "hmhh", "!.!!"}}) {
        Give(R"({"$type": "GiveEffectOnNormalAttack", "type": ")" + std::string(c.type) +
             R"(", "effect": {"stack": )" + std::to_string(c.every) + R"(, "AmountExecuteEffect": )" +
             std::to_string(c.times) + R"(, "_Acts": [{"$type": "Tally"}]}})");
        std::string fires;
        for (const char* attack = c.attacks; *attack; ++attack) {
            Tally::count = 0;
            const BasicAttack data = SetOut();
            BaseController& victim = battle.Enemy()->Controller();
            *attack == 'm' ? victim.MissedExecute(*data) : victim.TakeMeleAttack(data);
            fires += Tally::count == 1 ? '!' : '.';
        }
        EXPECT_EQ(fires, c.fires) << c.type << " " << c.attacks;
        action->Reset();
        battle.Mine()->EffectOnCasterWhenAttack.clear();  // or else they stay for the rest of the battle
    }
}

TEST_F(NormalAttacks, AreChangedEveryFewTimes) {
    struct Case {
        const char* json;
        std::vector<float> damage;  // as factors of the attacker's usual damage
    };
    const float own = Strike();
    for (const Case& c :
         {Case{R"({"$type": "CriticalNormalAttack", "stack": 2})", {1, 2, 1, 2}},
          Case{R"({"$type": "ModifyNormalAttack", "stack": 2, "AmountExecuteEffect": 1})", {1, 2, 1, 1}},
          Case{R"({"$type": "ConvertNormalAttackDamageToMagical", "percentIncreaseDamaged": 0.5})",
               {1.5f, 1.5f}},
          Case{R"({"$type": "DaggerEnd", "Stack": 3, "PercentDamageDeal": 0.5})",
               {1, 1, 1.5f, 1, 1, 1.5f}}}) {
        for (int use = 0; use < 2; ++use) {
            Give(c.json);
            for (const float expected : c.damage) EXPECT_NEAR(Strike(), own * expected, 1) << c.json;
            action->Reset();
            EXPECT_NEAR(Strike(), own, 1) << c.json;
        }
    }
}

TEST_F(NormalAttacks, WoundAndHealAtTheDaggersEnd) {
    Give(R"({"$type": "DaggerEnd", "Stack": 2, "PercentHpLeech": 0.5,
             "Bleed": {"PercentAttack": 1, "Duration": 1, "Interval": 5, "damageType": "Pure"}})");
    for (const Battle::Unit& unit : {battle.Mine(), battle.Enemy()}) unit->SetRecovery(0);
    battle.Mine()->SetCurrentHp(100);
    Strike();
    EXPECT_EQ(battle.Mine()->CurrentHp(), 100);
    const float before = battle.Enemy()->CurrentHp();
    Strike();
    const float after = battle.Enemy()->CurrentHp();
    EXPECT_NEAR(battle.Mine()->CurrentHp(), 100 + (before - after) / 2, 1);
    battle.Run(0.3f);
    EXPECT_NEAR(battle.Enemy()->CurrentHp(), after - battle.Mine()->AttackDamage(), 1);
}

TEST_F(NormalAttacks, BecomeJavelinsThatFlyToTheirEnd) {
    const std::string plain = battle.Mine()->Controller().RangerTypeData_.projectileName;
    for (int use = 0; use < 2; ++use) {
        Tally::count = 0;
        Give(R"({"$type": "NagaQueenAttackAction", "attackDelay": 0.2, "projectileActionConfig": {
                 "DarkJavelin": {"Radius": 0.5, "Speed": 16, "DistanceConstant": 14, "IsDestroyWhenHit": true,
                                 "Dagger": {"MaxDaggerPerwave": 1}}, "actionWhenHitEnemies": [{"$type": "Tally"}]}})");
        action->Act(battle.Mine(), {battle.Mine()}, {});
        SetOut();
        battle.Run(0.1f);
        EXPECT_EQ(Tally::count, 0);
        action->Reset();
        EXPECT_EQ(battle.Mine()->Controller().RangerTypeData_.projectileName, plain);
        SetOut();
        battle.Run(1);
        EXPECT_EQ(Tally::count, 1);
    }
}

TEST_F(NormalAttacks, AreDodgedEveryFewTimes) {
    Give(R"({"$type": "DodgeNormalAttack", "stack": 3})");
    action->Act(battle.Mine(), {battle.Enemy()}, {});
    std::string pattern;
    for (int i = 0; i < 6; ++i) pattern += Strike() > 0 ? 'h' : 'd';
    EXPECT_EQ(pattern, "hhdhhd");
}

TEST_F(NormalAttacks, AreNotDodgedByFallenUnits) {
    int dodges = 0;
    battle.Enemy()->FDodgeNormalAttack.Add(battle.Enemy(), [&](auto&, auto&) { return ++dodges > 0; });
    Strike();
    EXPECT_EQ(dodges, 1);
    Kill(battle.Enemy());
    Strike();
    EXPECT_EQ(dodges, 1);
}

TEST_F(NormalAttacks, TakeAShareOfTheVictimAndHealByIt) {
    Give(R"({"$type": "IncreaseNormalAttackDamaged", "flatBonusDamage": 10.9, "percentBonusDamaged": 0.05,
             "percentHealing": 0.001})");
    const float own = battle.Mine()->AttackDamage(), most = static_cast<float>(battle.Enemy()->MaxHP());
    battle.Mine()->SetCurrentHp(100);
    EXPECT_NEAR(Strike(), own + 10 + most * 0.05f, 1);
    EXPECT_NEAR(battle.Mine()->CurrentHp(), 100 + most * 0.001f, 1);
}

TEST_F(NormalAttacks, AreaAttacksHitAllEnemiesInReach) {
    Give(
        R"({"$type": "EmpoweredBasicttack", "Finder": {"$type": "AOETerm", "Range": 2, "relationShip": "Enemies"}})");
    const float before = battle.Enemy(1)->CurrentHp();
    battle.Mine()->Controller().DoBasicAttack(SetOut());
    EXPECT_LT(battle.Enemy(1)->CurrentHp(), before);
}

TEST_F(NormalAttacks, AreShotAtOthersToo) {
    Give(R"({"$type": "ExtraNormalAttack", "PositionCalculate": "Target", "Amount": 2, "percentDamaed": 0.5,
             "Finded": {"$type": "AOETerm", "Range": 1, "relationShip": "Enemies"}})");
    const float before = battle.Enemy(1)->CurrentHp();
    for (int i = 0; i < 2; ++i) battle.Enemy(i)->SetRecovery(0);
    SetOut();
    battle.Mine()->OnReachPointAttack(battle.Mine());
    const Ref<BaseProjectile> arrow = Scenes::Find<BaseProjectile>();
    EXPECT_EQ(arrow->GetTransform().Position(), battle.Mine()->Controller().ShootPoint());
    EXPECT_GT(arrow->GetTransform().Position().y, 0.5f) << "leaves from the feet";
    battle.Run(1);
    EXPECT_LT(battle.Enemy(1)->CurrentHp(), before);
    EXPECT_EQ(battle.Enemy(0)->CurrentHp(), before);
}

TEST_F(NormalAttacks, AnswerTheSkillsThatHurt) {
    Give(R"({"$type": "TrackingTakeSkillDame", "effect": {"$type": "GiveEffectOnNormalAttack", "effect":
             {"AmountExecuteEffect": 1, "_Acts": [{"$type": "Tally"}]}}})");
    for (int use = 0; use < 2; ++use) {
        Tally::count = 0;
        for (int i = 0; i < 3; ++i)
            battle.Mine()->OnTakeSkillDamage(
                {.amount = 1, .type = DamageType::Pure, .attacker = battle.Enemy()});
        for (int i = 0; i < 3; ++i) Strike();
        EXPECT_EQ(Tally::count, 1);
    }
}

TEST_F(NormalAttacks, WearDownTheDefence) {
    auto wear = std::make_shared<DecreaseDefenseOnHit>();
    wear->Percent = 10;
    wear->MaxStack = 3;
    wear->Duration = 2;
    wear->Init();
    battle.Mine()->AddEffectOnNormalAttack(wear);
    const float whole = battle.Enemy()->Defense();
    const auto lost = [&] {
        battle.Run(1.0f / 60);
        return (whole - battle.Enemy()->Defense()) * 100 / battle.Enemy()->OriginDefense;
    };
    for (const float expected : {10, 20, 30, 30}) {
        Strike();
        EXPECT_NEAR(lost(), expected, 0.1f);
    }
    battle.Run(2.1f);
    EXPECT_NEAR(lost(), 0, 0.1f);
    Strike();
    EXPECT_NEAR(lost(), 10, 0.1f);
}

TEST_F(NormalAttacks, Stun) {
    auto stun = std::make_shared<StunOnHit>();
    stun->TimeStun = 1;
    stun->stack = 2;
    stun->Init();
    battle.Mine()->AddEffectOnNormalAttack(stun);
    Strike();
    EXPECT_FALSE(battle.Enemy()->IsStunned());
    Strike();
    EXPECT_TRUE(battle.Enemy()->IsStunned());
}

}  // namespace

TEST(Fury, GrowsWithHitsAndMoreWithKills) {
    Battle battle({Dummy()}, {Dummy(), Dummy(), Dummy()});
    const Battle::Unit& me = battle.Mine();
    Strike(me, battle.Enemy());
    EXPECT_EQ(me->Fury(), 10);
    battle.Enemy()->SetCurrentHp(1);
    Strike(me, battle.Enemy());
    EXPECT_EQ(me->Fury(), 40);
    battle.Enemy(1)->SetCurrentHp(1);
    battle.Enemy(1)->OnTakeSkillDamage({.amount = 9, .type = DamageType::Pure, .attacker = me});
    EXPECT_EQ(me->Fury(), 60);
}

}  // namespace talvenor
