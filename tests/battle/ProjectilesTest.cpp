#include <gtest/gtest.h>

#include <optional>

#include "battle/actions/ProjectileAction.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"
#include "spare/skills/WaveRipple.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

std::string log;  // whom the actions of a projectile reached: "e0" is the first enemy, "tm" the ally

class Note : public KSkill::Action {
public:
    std::string as;
    void Act(KSkill::Caster, const Characters& targets, const Visitors&) override {
        for (const Ref<ICharacter>& target : targets) log += as + target->Owner().name + " ";
    }
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

}  // namespace
DESCRIBE(Note, MEMBERS(as));
namespace {

std::string Notes(const char* as) { return std::string(R"({"$type": "Note", "as": ")") + as + "\"}"; }
const std::string kHits =
    R"("actionWhenHitEnemies": [)" + Notes("e") + R"(], "actionWhenHitTeamate": [)" + Notes("t") + "]";

/// An action as a designer writes it, and whom it reaches.
struct Shot {
    const char* name;
    std::string action, hits;
};
void PrintTo(const Shot& shot, std::ostream* out) { *out << shot.name; }

/// Mine throws something at the nearest enemy, with an ally in between. Another enemy stands behind the
/// first, and one to the side.
struct Throwing : testing::Test {
    Battle battle{{Dummy().At(2, 0), Dummy().At(2, 2)},
                  {Dummy().At(2, 4), Dummy().At(2, 6), Dummy().At(4, 4)}};
    std::optional<TriedAbility> ability;

    Throwing() {
        battle.Mine(0)->Owner().name = "o";
        battle.Mine(1)->Owner().name = "m";
        for (size_t i = 0; i < 3; ++i) battle.Enemy(i)->Owner().name = std::to_string(i);
        battle.Enemy(1)->SetCurrentHp(100);
    }
    void Begin(const std::string& action) {
        log.clear();
        if (!ability) ability.emplace(battle.Mine(), kNearestEnemy, action);
        ability->Use();
    }
};
class SkillProjectile : public Throwing, public testing::WithParamInterface<Shot> {};

TEST_P(SkillProjectile, ReachesWhomItShouldAtEveryUse) {
    for (int use = 1; use <= 2; ++use) {
        Begin(GetParam().action);
        battle.Run(4);
        EXPECT_EQ(log, GetParam().hits) << "use " << use;
        EXPECT_TRUE(ability->IsOver());
    }
    EXPECT_EQ(battle.errors, "");
}

TEST_P(SkillProjectile, EndsWhenItsTargetFalls) {
    Begin(GetParam().action);
    battle.Run(0.1f);
    battle.Enemy()->ImDead();
    battle.Run(6);
    EXPECT_TRUE(ability->IsOver());
    EXPECT_EQ(battle.errors, "");
}

std::string Flies(const char* kind, const std::string& recipe, const std::string& more = kHits) {
    return std::string(R"({"$type": ")") + kind + "\", " + recipe + ", " + more + "}";
}
const std::string kBlades =
    R"("shadowBale": {"Speed": 12, "Dagger": {"MaxDaggerPerwave": 2, "AngleBetweenDagger": 0}},
    "HitWhenBack": )" +
    Notes("b") + R"(, "HitMaxDagger": )" + Notes("x");
const std::string kLeaps = R"("totalExtraTarget": 3, "extraTargetFinder": {"$type": "UnitTerm",
    "typeFinder": "LowestHP", "Amount": 1, "relationShip": "Enemies"}, "parabols": {"Height": 3, "IsDestroyWhenHit": )";
const std::string kReturns =
    R"("typeAddNewAbilityToTarget": "Tracker", "ActionOvertimeWhenHitEnemies": [)" +
    Flies("ProjectileAction",
          R"("Ripples": {"Speed": 12, "isRevert": true, "TypesOfCollision": "AllTeamate"})") +
    "]";

INSTANTIATE_TEST_SUITE_P(
    , SkillProjectile,
    testing::Values(
        Shot{"Straight", Flies("LinearProjectile", R"("rocket": {"Speed": 12})"), "e0 "},
        Shot{"Piercing", Flies("LinearProjectile", R"("rocket": {"Speed": 12, "isUseConstant": true,
            "DistanceConstant": 12, "IsDestroyWhenHit": false, "TypesOfCollision": "AllEnemies"})"),
             "e0 e1 "},
        Shot{"ThroughAll", Flies("LinearProjectile", R"("rocket": {"Speed": 12, "IsDestroyWhenHit": false,
            "TypesOfCollision": "All"})"),
             "tm e0 "},
        Shot{"Waves",
             Flies("LinearProjectile", R"("rocket": {"Speed": 12}, "Interval": 0.5, "Duration": 1.2)"),
             "e0 e0 e0 "},
        Shot{"ByDistance", Flies("LinearProjectileBasedOnDistance", R"("rocket": {"Speed": 12})"), "e0 "},
        Shot{"Arc", Flies("ParabolProjectile", R"("parabols": {"Height": 3})"), "e0 "},
        Shot{"Homing", Flies("ProjectileAction", R"("Ripples": {"Speed": 12})"), "e0 "},
        Shot{"Returning", Flies("LinearProjectile", R"("rocket": {"Speed": 12})", kReturns), "tm "},
        Shot{"Boomerang", Flies("SwingbackProjectile", R"("boomerang": {"Speed": 12,
            "TypesOfCollision": "TargetAndOwner"})"),
             "e0 to "},
        // The outer javelins fly off at 30 degrees, and one of them hits the enemy to the side.
        Shot{"Fan", Flies("DarkJavelinProjectile", R"("DarkJavelin": {"Speed": 12, "DistanceConstant": 8,
            "TypesOfCollision": "AllEnemies"})"),
             "e0 e2 e1 "},
        Shot{"Blades", Flies("ShadowbladeProjectile", kBlades), "e0 e0 b0 x0 b0 "},
        Shot{"Leaping", Flies("MultiTargetParabolProjectileAction", kLeaps + "false}"), "e0 e1 "},
        Shot{"LeapingOnce", Flies("MultiTargetParabolProjectileAction", kLeaps + "true}"), "e0 "}),
    [](const testing::TestParamInfo<Shot>& info) { return info.param.name; });

std::string Far(const std::string& more) {
    return R"("rocket": {"Speed": 12, "IsDestroyWhenHit": false, "isUseConstant": true, "DistanceConstant": 12,
              "TypesOfCollision": "AllEnemies"})" +
           more;
}

TEST_F(Throwing, WhileMesmerizedHitsTheOwnSide) {
    battle.Mine()->DoMesmerize(MakePooled<CCConst_>(9.0f, true), nullptr);
    Begin(Flies("LinearProjectile", Far("")));
    battle.Run(2);
    EXPECT_EQ(log, "em ");
}

TEST_F(Throwing, HurtsByTheDistanceFlown) {
    const auto nearer_is_hurt_more = [&](const char* inverse) {
        ability.reset();
        const float before[] = {battle.Enemy(0)->CurrentHp(), battle.Enemy(2)->CurrentHp()};
        battle.Enemy(2)->SetPosition(battle.Enemy(0)->Position() + Vector3{0, 0, 4});
        Begin(Flies("LinearProjectileBasedOnDistance",
                    Far(R"(, "modifierDamaged": {"factor": 3}, "IsInverse": )") + inverse,
                    R"("actionWhenHitEnemies": [{"$type": "CreateDamage", "damageType": "Pure",
                       "PercentBasedOnCasterAttribute": 100}])"));
        battle.Run(1.5f);
        return before[0] - battle.Enemy(0)->CurrentHp() > before[1] - battle.Enemy(2)->CurrentHp();
    };
    EXPECT_FALSE(nearer_is_hurt_more("false"));
    EXPECT_TRUE(nearer_is_hurt_more("true"));
}

TEST_F(Throwing, WaitsBehindTheTargetUntilCalledBack) {
    const auto knives = CopyForBattle(Written<KSkill::ConditionalSwingbackProjectileAction>(Flies(
        "ConditionalSwingbackProjectileAction",
        R"("conditionalSwingbackProjectile": {"Speed": 12, "TypesOfCollision": "OwnerAndAllEnemies"})")));
    KSkill::Projectile* knife = nullptr;
    knives->kind.setProjectile.Add([&](KSkill::Projectile& made) { knife = &made; });
    const auto wait = [&](int steps) {
        for (int step = 0; step < steps; ++step) knives->DoUpdate(battle.Mine(), {}, 1.0f / 60, {});
    };
    log.clear();
    knives->Act(battle.Mine(), {battle.Enemy()}, {});
    wait(600);
    EXPECT_EQ(log, "to e0 ");
    auto& path = dynamic_cast<ConditionalSwingbackTracjectory&>(*knife->Path());
    knife->ClearBeHit();
    path.SwingbackOnCall();
    wait(120);
    EXPECT_EQ(log, "to e0 e0 to ");
    EXPECT_FALSE(knives->IsCompleted);
    path.CompleteOnCall();
    wait(1);
    EXPECT_TRUE(knives->IsCompleted);
}

TEST_F(Throwing, IsAtSoManyTargetsAtMost) {
    for (const auto& [most, hits] : {std::pair(-1, "e0 e2 e1 "), {2, "e0 e1 "}, {0, ""}}) {
        const auto shot = CopyForBattle(Written<KSkill::LinearProjectile>(
            Flies("LinearProjectile",
                  R"("rocket": {"Speed": 12, "MaxProjectile": )" + std::to_string(most) + "}")));
        log.clear();
        shot->Act(battle.Mine(), {battle.Enemy(0), battle.Enemy(1), battle.Enemy(2)}, {});
        for (int step = 0; step < 120; ++step) shot->DoUpdate(battle.Mine(), {}, 1.0f / 60, {});
        EXPECT_EQ(log, hits) << most;
        EXPECT_TRUE(shot->IsCompleted);
    }
}

TEST_F(Throwing, CanBeTriedWithoutASkill) {
    WaveRipple& trial = SceneObject::Create("trial")->Add<WaveRipple>([&](WaveRipple& boomerang) {
        boomerang.owner = battle.Mine();
        boomerang.AllTargets = {battle.Enemy()};
        boomerang.test.Speed = 12;
    });
    battle.Run(0.5f);
    EXPECT_FALSE(trial.test.IsCompletedWhenAllProjectileHit());
    battle.Run(2);
    EXPECT_TRUE(trial.test.IsCompletedWhenAllProjectileHit());
}

}  // namespace
}  // namespace talvenor
