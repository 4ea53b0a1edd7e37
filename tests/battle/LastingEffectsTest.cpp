#include <gtest/gtest.h>

#include <tuple>

#include "battle/actions/BuffActions.h"
#include "battle/actions/Burns.h"
#include "battle/actions/FrostAction.h"
#include "battle/actions/ReactiveArmor.h"
#include "battle/services/EffectStackableMananger.h"
#include "battle/services/FrozenCursManager.h"
#include "battle/services/GrievousWoundsManager.h"
#include "battle/services/HazardMarkedManager.h"
#include "engine/core/Pooled.h"
#include "spare/skills/LastingActions.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

using namespace KSkill;

// --- Effects of which a unit has only one of each class. A stronger one replaces the current one, an equal
// one restarts it, and a weaker one is ignored. When the last one has ended, nothing of it is left.

struct Family {
    const char* name;
    /// Puts an effect of some strength on the enemy.
    void (*apply)(Battle&, float strength);
    /// Returns the strength of the effect that the enemy has now.
    float (*measure)(Battle&);
    void (*end)(Battle&) = [](Battle& battle) { battle.Run(2.1f); };
    bool isFirstKept = false;  // the first effect stays, because a new one has no stacks yet
};
void PrintTo(const Family& family, std::ostream* out) { *out << family.name; }

class LastingEffects : public testing::TestWithParam<Family> {};

TEST_P(LastingEffects, TheStrongestOfAClassCounts) {
    const Family& family = GetParam();
    for (const auto& [first, second, counts] :
         {std::tuple{0.2f, 0.4f, 0.4f}, {0.4f, 0.2f, 0.4f}, {0.3f, 0.3f, 0.3f}}) {
        SCOPED_TRACE(std::to_string(first) + " then " + std::to_string(second));
        Battle battle({Dummy()}, {Dummy()});
        family.apply(battle, first);
        family.apply(battle, second);
        EXPECT_NEAR(family.measure(battle), family.isFirstKept ? first : counts, 0.01f);
        family.end(battle);
        EXPECT_NEAR(family.measure(battle), 0, 0.01f) << "something is left";
    }
}

/// Returns the share of a heal that does not reach the enemy.
float HealingLost(Battle& battle) {
    BaseCharacter& unit = *battle.Enemy();
    float healed = 100;
    unit.PreReceiveHp.Each([&](const auto& change) { return healed = change(battle.Enemy(), healed), true; });
    return 1 - healed / 100;
}

void Wound(Battle& battle, float strength) {
    GrievousWounds wound;
    wound.Duration_ = 2;
    wound.PercentDecreaseHealing = strength;
    GrievousWoundsManager::Apply(battle.Mine(), Characters{battle.Enemy()}, wound);
}

INSTANTIATE_TEST_SUITE_P(
    , LastingEffects,
    testing::Values(
        Family{"Wounds", &Wound, &HealingLost},
        Family{"Curses",
               [](Battle& battle, float strength) {
                   FrozenCursManager::Apply(battle.Mine(), Characters{battle.Enemy()},
                                            FrozenCurs(battle.Mine(), battle.Enemy(), strength));
               },
               [](Battle& battle) {
                   const CCToken stun = std::make_shared<CCValueTimer>(1.0f);
                   battle.Enemy()->DoStun(stun, battle.Mine());
                   return stun->TotalTime - 1;
               },
               [](Battle& battle) { FrozenCursManager::Remove(battle.Enemy()); }},
        Family{"HealingCutsOfBurns",
               [](Battle& battle, float strength) {
                   IgniteBurn fire;
                   fire.burn.Duration_ = 2;
                   fire.burn.Interval_ = 1;
                   fire.burn.PercentBasedOnAttack = strength;
                   fire.burn.IsGrievousWounds = true;
                   fire.burn.percentDecreaseHealing = 1 - strength;
                   battle.Act(fire);
               },
               &HealingLost},
        Family{"Stacks",
               [](Battle& battle, float strength) {
                   DecreaseDefenseStackable wear;
                   wear.TimeExist = 2;
                   wear.Amount = 3;
                   wear.PercentPerStack = 100 * strength;
                   EffectStackableMananger::Apply(battle.Mine(), Characters{battle.Enemy()}, wear);
               },
               [](Battle& battle) { return 1 - battle.Enemy()->Defense() / battle.Enemy()->OriginDefense; },
               [](Battle& battle) { battle.Run(2.1f); }, true},
        Family{"Burns",
               [](Battle& battle, float strength) {
                   battle.Enemy()->SetRecovery(0);
                   BleedBurned bleed;
                   bleed.Duration_ = 1;
                   bleed.Interval_ = 5;
                   bleed.damageType = DamageType::Pure;
                   bleed.PercentAttack = 10 * strength;
                   BurnedDamagedManager::Apply(battle.Mine(), Characters{battle.Enemy()}, bleed);
               },
               [](Battle& battle) {
                   const float before = battle.Enemy()->CurrentHp();
                   battle.Run(0.5f);  // one tick
                   return (before - battle.Enemy()->CurrentHp()) / battle.Mine()->AttackDamage() / 10;
               }}),
    [](const auto& info) { return info.param.name; });

TEST(GrievousWounds, AreGoneAfterTheirTime) {
    Battle battle({Dummy()}, {Dummy()});
    Wound(battle, 0.5f);
    battle.Run(1);
    Wound(battle, 0.5f);  // stronger, as it lasts longer
    battle.Run(1.5f);
    EXPECT_NEAR(HealingLost(battle), 0.5f, 0.01f);
    battle.Run(1);
    EXPECT_EQ(HealingLost(battle), 0);
    Wound(battle, 0.2f);  // weaker, but the old one is over
    EXPECT_NEAR(HealingLost(battle), 0.2f, 0.01f);
}

TEST(PoisonCask, EachVictimIsWeakenedForTheWholeTime) {
    Battle battle({Dummy()}, {Dummy(), Dummy(), Dummy()});
    auto& cask = battle.Make<PoisonCaskBurn>();
    cask.burn.Duration_ = 2;
    cask.burn.Interval_ = 1;
    cask.burn.PercentDecreaseAttackDamaged = SoftCCValueTimer(0, -50, 0);
    const float before = battle.Enemy(2)->AttackDamage();
    cask.Act(battle.Mine(), {nullptr, battle.Enemy(), battle.Enemy(1), battle.Enemy(2)}, {});
    battle.Run(1.8f);
    EXPECT_NEAR(battle.Enemy(2)->AttackDamage(), before / 2, 0.01f);
    battle.Run(0.4f);
    EXPECT_NEAR(battle.Enemy(2)->AttackDamage(), before, 0.01f);
}

TEST(Burns, TickInTimeAndFollowWhatTheyGoBy) {
    struct Case {
        std::string burn;
        float first, second;  // damage of its ticks; the caster's attack doubles in between
    };
    const std::string ofHp =
        R"({"$type": "ArdentBurn", "ardentBurned": {"PercentBasedOnTarget": 0.1, "hpType": )";
    for (const Case& c :
         {Case{R"({"$type": "BleedBurn", "ardentBurned": {"PercentAttack": 0.2, )", 20, 40},
          Case{R"({"$type": "IgniteBurn", "IgniteBurned": {"PercentBasedOnAttack": 0.2, )", 20, 20},
          Case{ofHp + R"("Maximum", )", 100, 100}, Case{ofHp + R"("CurrentHP", )", 50, 45},
          Case{ofHp + R"("Lost", )", 50, 55}}) {
        Battle battle({Dummy()}, {Dummy()});
        battle.Mine()->OriginAttackDamge = 100;
        battle.Enemy()->SetMaxHP(1000);
        battle.Enemy()->SetRecovery(0);
        battle.Enemy()->SetCurrentHp(500);
        battle.Act(*CopyForBattle(
            Written<Action>(c.burn + R"("Duration": 0.8, "Interval": 0.5, "damageType": "Pure"}})")));
        auto lost = [&, before = 500.0f](float seconds) mutable {
            battle.Run(seconds);
            return std::exchange(before, battle.Enemy()->CurrentHp()) - battle.Enemy()->CurrentHp();
        };
        EXPECT_EQ(lost(0.08f), 0) << c.burn;
        EXPECT_NEAR(lost(0.1f), c.first, 1) << c.burn;
        battle.Mine()->OriginAttackDamge = 200;
        EXPECT_NEAR(lost(0.5f), c.second, 1) << c.burn;
        EXPECT_EQ(lost(1), 0) << c.burn;
    }
}

// --- Frost

TEST(Frost, FreezesWhenThereIsEnoughInTime) {
    for (const auto& [events, freezes] : {std::pair{"fff-fff", "..!...!"},
                                          {"ff-fff", ".....!"},
                                          {"fmmmfmm", "..!...!"},
                                          {"f-mmmm", "......"},
                                          {"ffffmm", "..!..!"},
                                          {"frmm", "...!"}}) {
        Battle battle({Dummy()}, {Dummy()});
        auto& freeze = battle.Make<BuffHardCC>();
        freeze.HardProperties = {{"Stun", CCValueTimer(0.2f)}};
        auto& hit = battle.Make<FrostAction>();
        hit.frost.Amount = 3;
        hit.frost.TimeExist = 1;
        hit.frost.IsMeleeIncreaseStack = true;
        hit.subActionWhenFrostCompleted.subActionsBasedOnTargetBeaviour = {&freeze};
        std::string seen;
        for (const char* event = events; *event; ++event) {
            if (*event == 'f') battle.Act(hit);
            if (*event == 'r') hit.Reset();  // its skill is over
            if (*event == 'm') battle.Enemy()->OnTakeDameByMeleeAttack(battle.Mine(), battle.Enemy());
            seen += battle.Enemy()->IsStunned() ? '!' : '.';
            battle.Run(*event == '-' ? 1 : 0.3f);
            EXPECT_FALSE(battle.Enemy()->IsStunned()) << "has thawed";
        }
        EXPECT_EQ(seen, freezes) << events;
    }
}

// By then, the skill that brought the frost has already been used again.
TEST(Frost, IsCompletedByABlowLongAfterItsUse) {
    Battle battle({Dummy()}, {Dummy()});
    const auto ability = Written<BaseAbility>(
        R"({"$type": "Ability", "ActionsController": [{"targetFinder": )" + kNearestEnemy + R"(, "Actions": [
            {"$type": "FrostAction", "frost": {"Amount": 3, "TimeExist": 5, "IsMeleeIncreaseStack": true},
             "subActionWhenFrostCompleted": {"subActionsBasedOnTargetBeaviour": [{"$type": "BuffHardCC",
                "HardProperties": [{"PropertiesName": "Stun", "valueModify": {"TotalTime": 1}}]}]}}]}]})");
    for (int use = 0; use < 2; ++use) {
        AbilityManager::Instance().LendExtraAbility(battle.Mine(), ability).StartAbility();
        battle.Run(0.3f);
    }
    EXPECT_FALSE(battle.Enemy()->IsStunned());
    battle.Enemy()->OnTakeDameByMeleeAttack(battle.Mine(), battle.Enemy());
    EXPECT_TRUE(battle.Enemy()->IsStunned());
}

// --- Stacks and marks

TEST(DecreaseDefenseStackable, GrowsWithEachHitAndEndsWhole) {
    Battle battle({Dummy()}, {Dummy()});
    const float before = battle.Enemy()->Defense();
    const auto effect = std::make_shared<DecreaseDefenseStackable>();
    effect->TimeExist = 1;
    effect->Amount = 3;
    effect->PercentPerStack = 10;
    for (const float left : {0.9f, 0.8f, 0.7f, 0.7f}) {
        EffectStackableMananger::Apply(battle.Mine(), battle.Enemy(), effect);
        EXPECT_NEAR(battle.Enemy()->Defense(), before * left, 0.1f);
        battle.Run(0.6f);
    }
    battle.Run(0.6f);
    EXPECT_NEAR(battle.Enemy()->Defense(), before, 0.1f);

    // A hit at the very moment when it ends counts, too.
    EffectStackableMananger::Apply(battle.Mine(), battle.Enemy(), effect);
    while (battle.Enemy()->Defense() < before - 0.1f) battle.Run(1.0f / 60);
    EffectStackableMananger::Apply(battle.Mine(), battle.Enemy(), effect);
    battle.Run(0.5f);
    EXPECT_LT(battle.Enemy()->Defense(), before - 0.1f);
}

TEST(HazardMark, TellsOfOthersHitsAndFindsTheWeakestNext) {
    Battle battle({Dummy(), Dummy()}, {Dummy(), Dummy()});
    battle.Enemy(1)->SetCurrentHp(10);
    EXPECT_EQ(HazardMarkedManager::Find(battle.Mine()), battle.Enemy(1));
    const auto mark = std::make_shared<HazardMarked>();
    mark->Owner_ = battle.Mine();
    mark->Victim_ = battle.Enemy(1);
    int told = 0;
    mark->OnHurt_.Add([&](const Ref<ICharacter>&, const Ref<ICharacter>&, DamagedHasVistior&) { ++told; });
    HazardMarkedManager::Apply(mark);
    for (const Battle::Unit& attacker : {battle.Mine(), battle.Mine(1)})
        battle.Enemy(1)->OnTakeSkillDamage({.amount = 1, .type = DamageType::Pure, .attacker = attacker});
    EXPECT_EQ(told, 1);
    EXPECT_EQ(HazardMarkedManager::Find(battle.Mine()), battle.Enemy());
    HazardMarkedManager::Remove(mark);
    EXPECT_EQ(HazardMarkedManager::Find(battle.Mine()), battle.Enemy(1));
    battle.Enemy(1)->DoMesmerize(MakePooled<CCValueTimer>(1.0f), battle.Mine());
    EXPECT_EQ(HazardMarkedManager::Find(battle.Mine()), battle.Enemy()) << "the other fights for her side";
}

TEST(MarkedCharacter, StartsAbilitiesOfItsTargetsOrOfItsCaster) {
    for (const std::string caster : {"Target", "Tracker"}) {
        Battle battle({Dummy()}, {Dummy(), Dummy()});
        const Ref<Action> mark = CopyForBattle(Written<Action>(
            R"({"$type": "MarkedCharacter", "TypeAddAbility": ")" + caster +
            R"(", "AllAbilitiesWhenTrigger": [{"$type": "Ability", "ActionsController": [{"targetFinder":
                {"$type": "ItSelfTerm"}, "Actions": [{"$type": "ModifierAttribute", "PropertiesChanged":
                [{"PropertiesName": "Fury", "NewValue": 20}]}]}]}]})"));
        mark->Act(battle.Mine(), {battle.Enemy(), battle.Enemy(1)}, {});
        battle.Run(0.1f);
        const float own = caster == "Tracker" ? 40 : 0;
        EXPECT_EQ(battle.Mine()->Fury(), own);
        EXPECT_EQ(battle.Enemy(1)->Fury(), 20 - own / 2);
    }
}

TEST(ReactiveArmor, GrowsWithEachBlowAndStartsAfresh) {
    Battle battle({Dummy()}, {Dummy()});
    auto& armor = battle.Make<ReactiveArmor>();
    armor.MaxStack = 2;
    armor.StackDuration = 1;
    armor.PercentDefensePerStack = 10;
    const float before = battle.Enemy()->Defense();
    for (int use = 0; use < 2; ++use) {
        armor.Act(battle.Mine(), {battle.Enemy()}, {});
        for (const float grown : {1.1f, 1.2f, 1.2f}) {
            battle.Enemy()->OnReceiveNormalAttack(battle.Enemy(), battle.Mine());
            EXPECT_NEAR(battle.Enemy()->Defense(), before * grown, 0.1f);
        }
        battle.Run(1.2f);
        EXPECT_NEAR(battle.Enemy()->Defense(), before, 0.1f);
        battle.Enemy()->OnReceiveNormalAttack(battle.Enemy(), battle.Mine());
        EXPECT_NEAR(battle.Enemy()->Defense(), before * 1.1f, 0.1f) << "one stack again";
        armor.Reset();
        EXPECT_NEAR(battle.Enemy()->Defense(), before, 0.1f);
    }
}

}  // namespace
}  // namespace talvenor
