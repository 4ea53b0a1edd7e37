#include <gtest/gtest.h>

#include <cmath>

#include "battle/actions/BuffActions.h"
#include "battle/actions/DamageActions.h"
#include "battle/actions/DecreaseDamaged.h"
#include "battle/values/BasicAttackData.h"
#include "engine/scene/SceneObject.h"
#include "spare/skills/DamageActions.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

using namespace KSkill;

float Strike(const Battle::Unit& victim, float amount, const Battle::Unit& attacker) {
    const float before = victim->CurrentHp();
    victim->OnTakeSkillDamage({.amount = amount, .type = DamageType::Pure, .attacker = attacker});
    return before - victim->CurrentHp();
}

/// Returns what an enemy under the action loses by a hit.
template <class Kind>
float Taken(float hit, void (*set)(Kind&)) {
    Battle battle({Dummy()}, {Dummy()});
    auto& action = battle.Make<Kind>();
    set(action);
    battle.Act(action);
    battle.Enemy()->SetCurrentHp(500);
    return Strike(battle.Enemy(), hit, battle.Mine());
}

TEST(DecreaseDamaged, TakesAFlatPartAndAPercentOfWhatComesIn) {
    EXPECT_EQ(Taken<DecreaseDamaged>(100, [](auto& a) { a.FlatDecrease = 10, a.PercentDecrease = 20; }), 70);
    EXPECT_EQ(Taken<DecreaseDamaged>(33, [](auto& a) { a.PercentDecrease = 10; }), 29);
    EXPECT_EQ(Taken<AbsorbDamaged>(100, [](auto& a) { a.FlatDecrease = 10, a.PercentDecrease = 20; }), 70);
    EXPECT_EQ(
        Taken<ConvertDamagedToHp>(100, [](auto& a) { a.PercentDecrease = 30, a.PercentConvert = 0.5f; }), 55);
}

TEST(DecreaseDamageExclusive, ProtectsTheCasterFromAllOthers) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    auto& duel = battle.Make<DecreaseDamageExclusive>();
    duel.PercentDecrease = 20;
    for (int i = 0; i < 2; ++i) battle.Act(duel);
    EXPECT_EQ(Strike(battle.Mine(), 100, battle.Enemy(0)), 100);
    EXPECT_EQ(Strike(battle.Mine(), 100, battle.Enemy(1)), 80);
    duel.Reset();
    EXPECT_EQ(Strike(battle.Mine(), 100, battle.Enemy(1)), 100);
}

TEST(DecreaseDamagedBasedOnAngle, GoesByWhereTheAttackComesFrom) {
    Battle battle({Dummy()}, {Dummy()});
    const Battle::Unit &attacker = battle.Mine(), &defender = battle.Enemy();
    auto& guard = battle.Make<DecreaseDamagedBasedOnAngle>();
    guard.Angle = 90;
    guard.AngleSide = 100;
    guard.PercentDecrease = 25;
    guard.SideDecrease = 10;
    battle.Act(guard);
    defender->GetTransform().SetEulerAngles({0, 0, 0});
    for (const auto& [degrees, left] :
         {std::pair{0, 150}, {44, 150}, {-44, 150}, {46, 180}, {99, 180}, {101, 200}, {180, 200}}) {
        const float angle = static_cast<float>(degrees) * 3.14159265f / 180;
        attacker->SetPosition(defender->Position() + Vector3(std::sin(angle), 0, std::cos(angle)) * 3.0f);
        BasicAttackData attack{.dmgDealt = 200, .dmgType = DamageType::Physical};
        defender->OnTakeNormalAttackData(attacker, defender, attack);
        EXPECT_EQ(attack.dmgDealt, static_cast<float>(left)) << degrees;
    }
}

TEST(AbsorbDamageTeamate, CostsTheProtectorWhatItTakesOver) {
    struct Case {
        DamageType type;
        float hp, lost;  // of the protector
        float taken;     // by the ally, of 100
    };
    for (const auto [type, hp, lost, taken] :
         {Case{DamageType::All, 500, 30, 70}, Case{DamageType::Magical, 500, 0, 70},
          Case{DamageType::All, 20, 19, 70}}) {
        Battle battle({Dummy(), Dummy()}, {Dummy()});
        const Battle::Unit &protector = battle.Mine(0), &ally = battle.Mine(1);
        protector->SetCurrentHp(hp);
        protector->DoImmortal(std::make_shared<CCValueTimer>(9.0f), protector);
        auto& guard = battle.Make<AbsorbDamageTeamate>();
        guard.FlatDecrease = 10;
        guard.PercentDecrease = 20;
        guard.type = type;
        guard.Act(protector, {ally}, {});
        EXPECT_EQ(Strike(ally, 100, battle.Enemy()), taken);
        EXPECT_EQ(hp - protector->CurrentHp(), lost);
        protector->SetIsDied(true);
        EXPECT_EQ(Strike(ally, 100, battle.Enemy()), 100) << "the dead protect nobody";
    }
}

TEST(TakeMoreDamage, OutlivesTheSkillPowerOfItsCaster) {
    Battle battle({Dummy()}, {Dummy()});
    auto power = std::make_unique<UpgradePowerSpell>();
    power->modifierDamaged.factor = 2;
    power->modifierDamaged.EndNormalize();
    auto& expose = battle.Make<TakeMoreDamage>();
    expose.Percent = 0.25f;
    expose.dmgType = DamageType::All;
    expose.Act(battle.Mine(), {battle.Enemy()}, power->Modifier());
    EXPECT_EQ(Strike(battle.Enemy(), 100, battle.Mine()), 150);
    power.reset();
    EXPECT_EQ(Strike(battle.Enemy(), 100, battle.Mine()), 125);
    EXPECT_EQ(battle.errors, "");
}

// --- Dealt

TEST(DamageExtraBasedOnDistance, GrowsUpToTheCastersRange) {
    const auto dealt = [](int row) {
        Battle battle({Dummy().At(2, 0)}, {Dummy().At(2, row)});
        battle.Mine()->SetAttackRange(3);
        auto& shot = battle.Make<DamageExtraBasedOnDistance>();
        shot.MinPercent = 0.5f;
        shot.MaxPercent = 2;
        shot.damageType = DamageType::Pure;
        const float before = battle.Enemy()->CurrentHp();
        battle.Act(shot);
        return (before - battle.Enemy()->CurrentHp()) / battle.Mine()->AttackDamage();
    };
    EXPECT_NEAR(dealt(1), 0.667f, 0.02f);
    EXPECT_NEAR(dealt(6), 2, 0.02f);
}

TEST(SuicideAction, CostsTheCasterItsLifeWhateverComesOfIt) {
    Battle battle({Dummy(), Dummy()}, {Dummy()});
    auto& blast = battle.Make<SuicideAction>();
    blast.PercentBasedOnCasterAttribute = 200;
    blast.damageType = DamageType::Pure;
    battle.Enemy()->DoIgnoreAllDamage(std::make_shared<CCValueTimer>(9.0f), battle.Enemy());
    const float before = battle.Enemy()->CurrentHp();
    battle.Act(blast);
    EXPECT_EQ(battle.Enemy()->CurrentHp(), before);
    EXPECT_TRUE(battle.Mine()->IsDied());
}

struct Reports : Object {
    std::string log;
    void Hit(ViewUltimate::Tag tag, ViewUltimate::Owner, const Characters& units) {
        log += std::string(ToString(tag->A_Tag())) + " hits " + std::to_string(units.size()) + ". ";
    }
    void HitOne() { log += "One more. "; }
    void Ended() { log += "Over. "; }
};

TEST(ViewUltimate, HearsWhomADamageActionHits) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    Reports reports;
    ViewUltimate::OnHitCharacters.Add<&Reports::Hit>(&reports);
    ViewUltimate::OnHitCharacter.Add<&Reports::HitOne>(&reports);
    ViewUltimate::OnRemove.Add<&Reports::Ended>(&reports);
    auto& hit = battle.Make<CreateDamage>();
    hit.Tag = AbilityTag::VyUltimate;
    hit.Act(battle.Mine(), {battle.Enemy(0), battle.Enemy(1)}, {});
    EXPECT_EQ(reports.log, "VyUltimate hits 2. Over. ");

    reports.log.clear();
    for (int i = 0; i < 2; ++i) ViewUltimate::Add(battle.Mine(), &hit, battle.Enemy());
    EXPECT_EQ(reports.log, "One more. ");
    ViewUltimate::ClearAll();
    ViewUltimate::Add(battle.Mine(), &hit, battle.Enemy());
    EXPECT_EQ(reports.log, "One more. ");
}

TEST(ViewUltimate, HearsWhomTheProjectilesOfAnUltimateHit) {
    for (const auto& [tag, told] : {std::pair{"VyUltimate", "VyUltimate hits 1. "}, {"ABILITY1", ""}}) {
        Battle battle({Dummy().At(2, 2)}, {Dummy().At(2, 4)});
        const TriedAbility shot(
            battle.Mine(), kNearestEnemy,
            R"({"$type": "LinearProjectile", "rocket": {"Speed": 12}, "_Tag": ")" + std::string(tag) + "\"}");
        shot.Use();
        Reports reports;
        ViewUltimate::OnHitCharacters.Add<&Reports::Hit>(&reports);
        battle.Run(2);
        EXPECT_EQ(reports.log, told);
    }
}

}  // namespace
}  // namespace talvenor
