#include <gtest/gtest.h>

#include "battle/actions/Resurrection.h"
#include "battle/synergies/RaceClassBuffGiver.h"
#include "battle/synergies/RaceCounter.h"
#include "engine/core/Pooled.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"
#include "support/Effects.h"

namespace talvenor {
namespace {

using Unit = Ref<BaseCharacter>;

void StartSynergies() {
    RaceClassBuffGiver::Instance().IsDisable = false;
    RaceClassBuffGiver::Instance().InitBattle();
}

TEST(Synergies, GiveTheLastStepThatTheNumberOfHeroesReaches) {
    const auto reached = [](ERace race, int heroes) {
        RaceActivate ladder;
        ladder._Genus = race;
        ladder.ActivationCondition = {{1, "A"}, {3, "B"}};
        ladder.IsActive(heroes);
        return std::string(ladder.BuffActive());
    };
    EXPECT_EQ(reached(ERace::Elf, 0), "");
    EXPECT_EQ(reached(ERace::Elf, 2), "A");
    EXPECT_EQ(reached(ERace::Elf, 7), "B");
    EXPECT_EQ(reached(ERace::Demon, 1), "A");
    EXPECT_EQ(reached(ERace::Demon, 2), "") << "demons gain by an exact number only";
    EXPECT_EQ(reached(ERace::Demon, 3), "B");
}

/// Compares a value with the synergy to the same without it: `times` as much, and `more` on top.
TEST(Synergies, KeepTheirPromises) {
    struct {
        const char* name;
        std::initializer_list<Hero> mine;
        float (*value)(Battle&);
        float times, more;
    } const cases[] = {
        {"Assassin2",
         {Hero("Tolan").Idle(), Hero("Pip").Idle()},
         [](Battle& b) { return b.Mine()->AttackSpeed(); },
         1.25f,
         0},
        {"Demon1", {Hero("Zak").Idle()}, [](Battle& b) { return b.Mine()->AttackDamage(); }, 1.12f, 0},
        {"Demon3",
         {Hero("Zak").Idle(), Hero("Kaiser").Idle(), Hero("Succubus").Idle()},
         [](Battle& b) {
             Kill(b.Mine(2));
             b.Run(0.5f);
             return b.Mine()->AttackDamage();
         },
         1.3f,
         0},
        {"Elf2",
         {Hero("Golemus").Idle(), Hero("Haze").Idle()},
         [](Battle& b) {
             BasicAttackData attack;
             b.Mine()->NotifyDodge(b.Enemy(), b.Mine(), attack);
             return b.Mine()->AttackSpeed();
         },
         1.2f,
         0},
        {"God1", {Hero("Lorki").Idle()}, [](Battle& b) { return b.Mine()->MagicResist(); }, 1, 12},
        {"Human2",
         {Hero("Bram").Idle(), Hero("Corin").Idle()},
         [](Battle& b) {
             return SetOut(b.Mine(), b.Enemy())->dmgDealt;  // idle units are silenced
         },
         1.2f,
         0},
        {"Knight2",
         {Hero("Bram").Idle(), Hero("Moss").Idle()},
         [](Battle& b) { return b.Mine()->Defense(); },
         1.12f,
         0},
        {"Mage2",
         {Hero("Haze").Idle(), Hero("Diggy").Idle()},
         [](Battle& b) { return FlatValue(100).Accept(b.Mine()->GetPowerSpellFactor()); },
         1.06f,
         0},
        {"Mech3",
         {Hero("Rivet").Idle(), Hero("ClockCrank").Idle(), Hero("Dinger").Idle()},
         [](Battle& b) { return b.Mine()->PercentDecreaseDamge(); },
         1,
         10},
        {"Naga2",
         {Hero("Tidus").Idle(), Hero("Medusa").Idle()},
         [](Battle& b) {
             Strike(b.Mine(), b.Enemy());
             return b.Enemy()->PercentManaRecover();
         },
         0.75f,
         0},
        {"Undead2",
         {Hero("Dusk").Idle(), Hero("Bertha").Idle()},
         [](Battle& b) { return b.Enemy()->CurrentHp(); },
         0.93f,
         0},
        {"Warlock2",
         {Hero("Hades").Idle(), Hero("MrsHazard").Idle()},
         [](Battle& b) {
             b.Run(3.5f);
             return b.Mine()->Fury();
         },
         1,
         6},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.name);
        float values[2];
        for (bool isOn : {false, true}) {
            Battle battle(c.mine, {Dummy()});
            if (isOn) StartSynergies();
            battle.Run(0.1f);
            values[isOn] = c.value(battle);
            EXPECT_EQ(battle.errors, "");
        }
        EXPECT_NEAR(values[1], values[0] * c.times + c.more, std::max(values[0] * 0.01f, 0.01f));
    }
}

TEST(RaceCounter, GoesRoundInAWheel) {
    constexpr std::array kWheel{ERace::Beast, ERace::Elf, ERace::Undead, ERace::Goblin, ERace::Human};
    constexpr std::array kOthers{ERace::Demon, ERace::Naga, ERace::God};
    for (size_t i = 0; i < kWheel.size(); ++i)
        for (size_t j = 0; j < kWheel.size(); ++j)
            EXPECT_EQ(RaceCounter::Check(kWheel[i], kWheel[j]), j == (i + 1) % kWheel.size()) << i << j;
    for (const ERace attacker : kOthers) {
        for (const ERace defender : kOthers)
            EXPECT_EQ(RaceCounter::Check(attacker, defender), attacker != defender);
        for (const ERace defender : kWheel)
            EXPECT_FALSE(RaceCounter::Check(attacker, defender) || RaceCounter::Check(defender, attacker));
    }
    Battle battle({Hero("Kha").Idle()}, {Dummy()});  // a beast against a human
    battle.Enemy()->RaceCounterFactor = 0.1f;
    EXPECT_FLOAT_EQ(RaceCounter::CalculateFactor(battle.Enemy(), battle.Mine()), 1.35f);
    EXPECT_EQ(RaceCounter::CalculateFactor(battle.Mine(), battle.Enemy()), 1);
}

TEST(Synergies, BeastsHurtMoreAfterFiveBlows) {
    Battle battle({Hero("Kha").Idle(), Hero("Moss").Level(130).Idle()}, {Dummy().Level(130)});
    StartSynergies();
    battle.Run(0.1f);
    const auto blow = [&] {
        const float before = battle.Enemy()->CurrentHp();
        Strike(battle.Mine(1), battle.Enemy());
        battle.Run(0.1f);
        return before - battle.Enemy()->CurrentHp();
    };
    const float first = blow();
    for (int i = 0; i < 4; ++i) blow();
    EXPECT_GT(blow(), first * 1.08f);
}

TEST(Synergies, WarriorsOutliveOneDeadlyBlowAndReturnHits) {
    Battle battle({Hero("Kha").Idle(), Hero("Lionias").Idle(), Hero("Ares").Idle(), Hero("Finn").Idle()},
                  {Dummy()});
    const Unit &warrior = battle.Mine(3), &enemy = battle.Enemy();
    StartSynergies();
    battle.Run(0.1f);
    const auto strike = [&](float damage) {
        warrior->OnTakeSkillDamage({.amount = damage, .type = DamageType::Pure, .attacker = enemy});
    };
    strike(1e7f);
    EXPECT_FALSE(warrior->IsDied());
    const float before = warrior->CurrentHp();
    strike(200);
    EXPECT_EQ(warrior->CurrentHp(), before);
    EXPECT_GT(Lost(enemy), 0);
    battle.Run(2.5f);
    const float lost = Lost(enemy);
    strike(1);
    EXPECT_EQ(Lost(enemy), lost) << "hits are returned only while he is guarded";
    Kill(warrior);
    EXPECT_TRUE(warrior->IsDied());
}

// Checks all mages, because their ultimates hurt in different ways.
TEST(Synergies, FourMagesHurtMoreWithTheirUltimates) {
    GameConfigManager::LoadAll();
    for (const ConfigHeroRecord* mage : GameConfigManager::configHero->Records()) {
        if (mage->classes != "Mage") continue;
        const auto harm = [&](bool isOn) {
            const Hero other = Hero("Haze").Idle();
            Battle battle({Hero(mage->name).At(2, 2).Level(130), other, other, other},
                          {Rock().At(2, 4), Rock().At(3, 4), Rock().At(1, 4)});
            if (isOn) StartSynergies();
            battle.Mine()->DoDisarm(MakePooled<CCValueTimer>(99.0f), battle.Enemy());
            battle.Mine()->SetFury(100);
            battle.Run(6);
            return Lost(battle.Enemy(0)) + Lost(battle.Enemy(1)) + Lost(battle.Enemy(2));
        };
        if (const float alone = harm(false); alone > 0) EXPECT_GT(harm(true), 1.1f * alone) << mage->name;
    }
}

TEST(Synergies, LetGoblinsSparkleWhileTheyLiveAndAfterARevival) {
    Battle battle({Hero("Pip").Idle(), Hero("Rivet").Idle()}, {Rock()});
    const Effects auras("GoblinAura");
    StartSynergies();
    battle.Run(0.1f);
    EXPECT_EQ(auras.Count(), 2);
    battle.Mine()->ImDead();
    EXPECT_EQ(auras.Count(), 1);
    KExecuteUnit::OnResurrect(battle.Mine(1), battle.Mine(), {0, 0}, 300);
    EXPECT_EQ(auras.Count(), 2);
}

TEST(Synergies, ShowASignAtEachHeroUntilItFalls) {
    Battle battle({Hero("Pip"), Hero("Rivet")}, {Rock()});
    const Effects signs("Goblin");
    RaceClassBuffGiver::Instance().Recalculate();
    RaceClassBuffGiver::Instance().ShowEffect();
    EXPECT_EQ(signs.Count(), 2);
    battle.Mine()->ImDead();
    EXPECT_EQ(signs.Count(), 1);
}

TEST(Synergies, GoblinsSlipOutOfSomeStuns) {
    Battle battle({Hero("Diggy"), Hero("Tomee")}, {Dummy()});
    StartSynergies();
    battle.Run(0.1f);
    int refused = 0;
    for (int i = 0; i < 500; ++i) refused += battle.Mine()->IsBlockCC(MakePooled<CCValueTimer>(1.0f));
    EXPECT_NEAR(refused, 100, 35);
}

}  // namespace
}  // namespace talvenor
