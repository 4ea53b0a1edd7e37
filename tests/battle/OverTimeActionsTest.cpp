#include <gtest/gtest.h>

#include <optional>

#include "support/TriedAbility.h"

namespace talvenor {
namespace {

/// An action as a designer writes it, without its closing brace.
struct Lasting {
    const char* kind;
    std::string members;
};
void PrintTo(const Lasting& action, std::ostream* out) { *out << action.kind; }

class LastingAction : public testing::TestWithParam<Lasting> {
protected:
    const std::string action =
        std::string(R"({"$type": ")") + GetParam().kind + "\", " + GetParam().members + "}";
    Battle battle{{Dummy().At(2, 2)}, {Dummy().At(2, 3)}};
    std::optional<TriedAbility> ability;

    /// Returns what happens to an enemy that is struck ten times a second, while an ability of Mine runs.
    std::vector<float> Use() {
        const Battle::Unit& enemy = battle.Enemy();
        std::vector<float> seen;
        if (ability) ability->Use();
        for (int i = 0; i < 40; ++i) {
            enemy->SetCurrentHp(1000);
            enemy->OnTakeSkillDamage({.amount = 50, .type = DamageType::Pure, .attacker = battle.Mine()});
            for (int step = 0; step < 6; ++step) battle.Run(1.0f / 60);
            seen.push_back(enemy->CurrentHp());
            seen.push_back(enemy->LifeLeech());
        }
        return seen;
    }
};

TEST_P(LastingAction, WorksAtEveryUse) {
    battle.Enemy()->SetRecovery(0);
    const std::vector<float> without = Use();

    ability.emplace(battle.Mine(), kNearestEnemy, action);
    const std::vector<float> first = Use();
    EXPECT_NE(first, without);
    EXPECT_EQ(std::vector(first.end() - 6, first.end()), std::vector(without.end() - 6, without.end()))
        << "it has left something behind";
    EXPECT_EQ(Use(), first);
    EXPECT_EQ(battle.errors, "");
}

TEST_P(LastingAction, EndsWhenNobodyIsThere) {
    ability.emplace(battle.Mine(), R"({"$type": "AOETerm", "Range": 0, "relationShip": "Enemies"})", action);
    for (int use = 0; use < 2; ++use) {
        ability->Use();
        battle.Run(5);
        EXPECT_TRUE(ability->IsOver());
    }
}

std::string Hurt(int percent) {
    return R"({"$type": "CreateDamage", "damageType": "Magical", "PercentBasedOnCasterAttribute": )" +
           std::to_string(percent) + "}";
}
const std::string kLeech = R"({"$type": "ModifierAttribute", "IsResetWhenEndSkill": true, "SoftProperties": [
    {"PropertiesName": "ModifyLifeLeech", "valueModify": {"TotalTime": 99, "flatValue": 5}}]})";
const std::string kPlace = R"("TimeExists": 1, "Interval": 0.4, "BuffsWhenIntoPlace": [)" + kLeech +
                           R"(], "BuffsInplace": [)" + Hurt(50) + R"(], "BuffsWhenComplete": [)" + Hurt(90) +
                           "]";
std::string Around(const std::string& action) {
    return R"("subActionOT": {"FindCharacter": {"$type": "AOETerm", "Range": 1, "relationShip": "Enemies"},
                              "PositionCalculate": "Tracker", "ignore": "None", "subActionsBasedOnTargetBeaviour": [)" +
           action + "]}";
}
const std::string kShot = R"({"$type": "LinearProjectile", "rocket": {"Speed": 12, "IsDestroyWhenHit": true},
    "actionWhenHitEnemies": [)" +
                          Hurt(100) + "]}";
const std::string kNumber =
    R"("TimeExists": 1, "PropertiesChanged": [{"PropertiesName": "LifeLeech", "NewValue": 7}])";

const std::string kMove = R"("targetMoveTo": {"$type": "UnitTerm", "typeFinder": "Caster"},
    "poitionToTeleport": {"$type": "FindPositionToMove", "Range": 1}, "DelayToMove": 0.8,
    "ActionOTOnTeleporter": [{"$type": "ActionOTDoSubOT", )" +
                          Around(kShot) + "}]";

INSTANTIATE_TEST_SUITE_P(
    , LastingAction,
    testing::Values(
        Lasting{"ModifierAttributeOT", kNumber},
        Lasting{"DoCreateDamage",
                R"("damageType": "Pure", "flatDamage": 30, "Duration": 1, "Interval": 0.4)"},
        Lasting{"ShieldBasedOnMaxHp", R"("damageType": "All", "TimeExsist": 1, "PercentBasedOnMaxHP": 0.2)"},
        Lasting{
            "ShieldAndSubWhenHasExisted",
            R"("damageType": "All", "TimeExsist": 1, "PercentBasedOnMaxHP": 0.2, "SubAction": )" + kLeech},
        Lasting{"ShieldMaxHpExtra", R"("damageType": "All", "TimeExsist": 1, "PercentBasedOnMaxHP": 0.1,
                "ExtraPerUnit": 0.05, "Range": 2, "relationShip": "Enemies")"},
        Lasting{"ShieldWithinCooldown", R"("damageType": "All", "TimeExsist": 3, "DurationOfShield": 0.5,
                "Cooldown": 0.5, "PercentBasedOnCasterAttackDamage": 3)"},
        Lasting{"ShieldHealByDame", R"("damageType": "All", "TimeExsist": 1, "percentHealFromDame": 50,
                "percentBasedOnCasterAttackDamage": 400)"},
        Lasting{"BuffShield", R"("damageType": "All", "TimeExsist": 1, "flatDamage": 120)"},
        Lasting{"SummonMagicArena", kPlace}, Lasting{"IceField", kPlace}, Lasting{"TeleportAction", kMove},
        Lasting{"FlyAction", kMove}, Lasting{"ThrowAction", kMove},
        Lasting{"ActionOTDoSubOT", Around(kShot)}),
    [](const testing::TestParamInfo<Lasting>& info) { return info.param.kind; });

}  // namespace
}  // namespace talvenor
