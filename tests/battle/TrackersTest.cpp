#include <gtest/gtest.h>

#include "spare/skills/NormalAttackActions.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

const std::string kHurt =
    R"({"$type": "CreateDamage", "PercentBasedOnCasterAttribute": 100, "damageType": "Pure"})";
const std::string kHurtFor1s =
    R"({"$type": "DoCreateDamage", "flatDamage": 10, "damageType": "Pure", "Duration": 1, "Interval": 0.5})";
const std::string kStrengthen =
    R"({"$type": "ModifierAttribute", "IsResetWhenEndSkill": true, "SoftProperties":
    [{"PropertiesName": "ModifyAttackDamage", "valueModify": {"TotalTime": 99, "percent": 10}}]})";

std::string Around(int cells, const std::string& lasting) {
    return R"({"FindCharacter": {"$type": "AOETerm", "Range": )" + std::to_string(cells) +
           R"(, "relationShip": "Enemies"}, "ignore": "None", "subActionsBasedOnTargetBeaviour": [)" +
           lasting + "]}";
}

/// What may happen to a tracked unit and its enemies.
void AttackLands(Battle& battle) { Strike(battle.Mine(), battle.Enemy()); }
void EnemyDies(Battle& battle) {
    for (int i = 2; i < 7; ++i)
        if (battle.Enemy(i)->IsAlive()) return battle.Enemy(i)->ImDead();
}
float Harm(Battle& battle) { return -battle.Enemy(0)->CurrentHp() - battle.Enemy(1)->CurrentHp(); }
void SkillHurts(Battle& battle) {
    battle.Mine()->OnTakeSkillDamage({.amount = 10, .type = DamageType::Pure, .attacker = battle.Enemy()});
}
float Pain(Battle& battle) { return -battle.Mine()->CurrentHp(); }
float Strength(Battle& battle) { return battle.Mine()->AttackDamage(); }

/// An action that reacts to what happens to units, and what shows that it did.
struct Tracker {
    const char* kind;
    std::string members;
    std::string targets;
    void (*happens)(Battle&);
    float (*seen)(Battle&);
    bool lasts = true;
};
void PrintTo(const Tracker& tracker, std::ostream* out) { *out << tracker.kind; }

class Trackers : public testing::TestWithParam<Tracker> {};

// The ability is ended and used again: the second time is like the first, and in between nothing happens.
TEST_P(Trackers, StopAndStartAgain) {
    const Tracker& tracker = GetParam();
    const auto play = [&](bool isUsed) {
        std::vector<float> seen;
        Battle battle({Dummy().At(2, 2).Level(50), Dummy().At(0, 0)},
                      {Dummy().At(2, 3).Level(200), Dummy().At(3, 3).Level(200), Dummy().At(2, 5),
                       Dummy().At(0, 5), Dummy().At(3, 5), Dummy().At(1, 5), Dummy().At(0, 4)});
        battle.Mine()->OriginCirticalRate = -1;
        for (const Battle::Unit& unit : {battle.Mine(), battle.Enemy(0), battle.Enemy(1)})
            unit->SetRecovery(0);
        const std::string action =
            std::string(R"({"$type": ")") + tracker.kind + "\", " + tracker.members + "}";
        const TriedAbility ability = tracker.lasts ? TriedAbility(battle.Mine(), tracker.targets, action)
                                                   : TriedAbility(battle.Mine(), tracker.targets, action, 99);
        for (int use = 0; use < 2; ++use) {
            if (isUsed) ability.Use();
            battle.Run(0.1f);
            const float before = tracker.seen(battle);
            tracker.happens(battle);
            battle.Run(2);
            seen.push_back(tracker.seen(battle) - before);
            if (isUsed) ability.End();
            const float after = tracker.seen(battle);
            tracker.happens(battle);
            battle.Run(2);
            seen.push_back(tracker.seen(battle) - after);
        }
        if (isUsed) {  // effects that have begun end with the use
            ability.Use();
            battle.Run(0.1f);
            tracker.happens(battle);
            battle.Run(0.1f);
            ability.End();
            const float after = tracker.seen(battle);
            ability.Use();
            battle.Run(2);
            seen.push_back(tracker.seen(battle) - after);
        }
        EXPECT_EQ(battle.errors, "");
        return seen;
    };
    const std::vector<float> without = play(false), with = play(true);
    EXPECT_NE(with[0], without[0]);
    EXPECT_EQ(with[1], without[1]) << "still tracks after its end";
    EXPECT_EQ(with[2], with[0]);
    EXPECT_EQ(with[3], without[3]);
    EXPECT_EQ(with[4], 0);
}

const std::string kEnemies = R"({"$type": "AOETerm", "Range": 9, "relationShip": "Enemies"})";
const std::string kTracked = R"("IsResetWhenEndSkill": true, )";

INSTANTIATE_TEST_SUITE_P(
    , Trackers,
    testing::Values(
        Tracker{"DoSubWhenNormalAttack", kTracked + R"("SubActionOT": )" + Around(1, kHurtFor1s), kSelf,
                AttackLands, Harm},
        Tracker{"TrackingCharacter",
                kTracked + R"("OnNormalAttack": true, "BuffWhenTrigger": [)" + kStrengthen + "]", kSelf,
                AttackLands, Strength, false},
        Tracker{"TrackingTakeSkillDame", R"("effect": )" + kHurt, kSelf, SkillHurts, Pain, false},
        Tracker{"TrackingDead",
                kTracked +
                    R"("TypeAddAbility": "Tracker", "TypeMarker": "Target", "AllAbilitiesWhenTrigger": [
                    {"$type": "Ability", "ActionsController": [{"targetFinder": )" +
                    kEnemies + R"(, "Actions": [)" + kHurt + "]}]}]",
                kEnemies, EnemyDies, Harm},
        Tracker{
            "CreateSoul",
            kTracked +
                R"("projectile": {"boomerang": {"Speed": 20, "TypesOfCollision": "AllEnemies"}, "actionWhenHitEnemies": [)" +
                kHurt + "]}",
            kEnemies, EnemyDies, Harm},
        Tracker{"CurseAction", R"("SubActionWhenTargetDead": )" + Around(9, kHurtFor1s), kEnemies, EnemyDies,
                Harm},
        Tracker{"CurseAction",
                kTracked + R"("IsUseMessageDispatcherInstead": false, "SubActionWhenTargetDead": )" +
                    Around(9, kHurtFor1s),
                kEnemies, EnemyDies, Harm}),
    [](const testing::TestParamInfo<Tracker>& info) { return info.param.kind + std::to_string(info.index); });

TEST(DoSubWhenNormalAttack, StrikesWithTheSkillPowerOfWhoAttacks) {
    Battle battle({Dummy().At(0, 0), Dummy().At(2, 2)}, {Dummy().At(2, 3)});
    const Battle::Unit& attacker = battle.Mine(1);
    const auto power = std::make_shared<UpgradePowerSpell>();
    power->modifierDamaged.factor = 3;
    power->modifierDamaged.EndNormalize();
    attacker->AddUpgradePowerSpell(attacker, power);
    const TriedAbility ability(battle.Mine(),
                               R"({"$type": "AOETerm", "Range": 9, "relationShip": "Teamate"})",
                               R"({"$type": "DoSubWhenNormalAttack", "SubActionOT": )" +
                                   Around(1, R"({"$type": "ModifierAttributeOT", "PropertiesChanged":
                          [{"PropertiesName": "AttackRange", "NewValue": 1}]})") +
                                   "}");
    ability.Use();
    battle.Run(0.1f);
    const float before = battle.Enemy()->AttackRange();
    Strike(attacker, battle.Enemy());
    EXPECT_EQ(battle.Enemy()->AttackRange(), before + 3);
}

}  // namespace
}  // namespace talvenor
