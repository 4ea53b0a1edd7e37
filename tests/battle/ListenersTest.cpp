#include <gtest/gtest.h>

#include "battle/services/DamageListeners.h"
#include "battle/services/EvasionSystem.h"
#include "battle/services/LifeLeechSystem.h"
#include "battle/services/RecoverySystem.h"
#include "spare/skills/EldertreeListen.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Character = const Ref<ICharacter>&;

/// Adds up what it hears.
struct Ear : Object, ILeech, IRecovery, IEvaion {
    int leeches = 0, recoveries = 0, dodges = 0, hits = 0;
    float life = 0, damage = 0;

    void Leech_(Character, Character, HealingValue& value) override { ++leeches, life += value; }
    void Recovery_(Character, HealingValue& value) override { ++recoveries, life += value; }
    void Dodge(Character, Character, BasicAttackData&) override { ++dodges; }
    void Hit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, const ResultDamaged& result) {
        ++hits, damage += result.Damaged;
    }
};

TEST(Listeners, HearAllThatHappensToTheirUnitsInAFight) {
    Battle battle({Hero("Bram").At(2, 3)}, {Dummy().At(2, 4)});
    const Battle::Unit &fighter = battle.Mine(), &victim = battle.Enemy();
    fighter->DoSilent(std::make_shared<CCConst_>(99.0f, true), nullptr);
    fighter->SetLifeLeech(20);
    fighter->SetRecovery(3);
    victim->SetRecovery(0);
    bool dodges = false;  // every other attack
    victim->OnDodgeNormalAttack.Add([&] { return dodges = !dodges; });

    Ear ear, stranger;
    LifeLeechSystem::Add(fighter, &ear);
    RecoverySystem::Add(fighter, &ear);
    EvasionSystem::Add(victim, &ear);
    AnnounceBasicHitSystem::ActtackCompleted.Add<&Ear::Hit>(&ear);
    LifeLeechSystem::Add(victim, &stranger);
    RecoverySystem::Add(victim, &stranger);
    EvasionSystem::Add(fighter, &stranger);
    fighter->SetCurrentHp(100);
    const float victims = victim->CurrentHp();
    battle.Run(6);

    EXPECT_GE(ear.hits, 2);
    EXPECT_EQ(ear.leeches, ear.hits);
    EXPECT_NEAR(ear.dodges, ear.hits, 1);
    EXPECT_EQ(ear.recoveries, 5);
    EXPECT_EQ(fighter->CurrentHp() - 100, ear.life);
    EXPECT_EQ(victims - victim->CurrentHp(), ear.damage);
    EXPECT_EQ(stranger.leeches + stranger.dodges, 0);
    EXPECT_EQ(stranger.life, 0);
    EXPECT_EQ(battle.errors, "");
}

TEST(LifeLeechSystem, GivesTheDeadNothing) {
    Battle battle({Dummy()}, {Dummy()});
    battle.Mine()->SetLifeLeech(20);
    battle.Mine()->ImDead();
    const float left = battle.Mine()->CurrentHp();
    EXPECT_EQ(LifeLeechSystem::SkillLeech(battle.Mine(), battle.Enemy(), 1000.0f), 0);
    EXPECT_EQ(battle.Mine()->CurrentHp(), left);
}

// --- Other rules in place of the usual ones

TEST(LifeLeechSystem, GoesAnotherWayWhileThatLives) {
    Battle battle({Dummy()}, {Dummy()});
    const Battle::Unit &attacker = battle.Mine(), &victim = battle.Enemy();
    attacker->SetLifeLeech(20);
    const auto drawn = [&](auto leech) {
        attacker->SetCurrentHp(100);
        leech(attacker, victim, 200.0f);
        return attacker->CurrentHp() - 100;
    };
    {
        struct : TheWayLifeLeech {
            HealingValue AttackLeech_(Character attacker, Character,
                                      const DamagedHasVistior& damage) override {
                return HealingSystem::Regain(attacker, damage);
            }
        } all;
        LifeLeechSystem::SetupFunc(&all);
        EXPECT_EQ(drawn(LifeLeechSystem::BasicLeech), 200);
        EXPECT_EQ(drawn(LifeLeechSystem::SkillLeech), 40);
    }
    EXPECT_EQ(drawn(LifeLeechSystem::BasicLeech), 40);
    attacker->PreReceiveHp.Add([](Character, float amount) { return amount - 50; });
    EXPECT_EQ(drawn(LifeLeechSystem::BasicLeech), 0);
}

TEST(RecoverySystem, GoesAnotherWayWhileThatLives) {
    Battle battle({Dummy()}, {Dummy()});
    const Battle::Unit& unit = battle.Mine();
    unit->SetRecovery(3);
    const auto regained = [&] {
        unit->SetCurrentHp(100);
        return RecoverySystem::Recover(unit).value_;
    };
    {
        struct : TheWayRecovery {
            HealingValue Recovery(Character unit) override { return HealingSystem::Regain(unit, 50); }
        } fast;
        RecoverySystem::SetupFunc(&fast);
        EXPECT_EQ(regained(), 50);
    }
    EXPECT_EQ(regained(), 3);
}

/// Notes each heal, and halves it for the next listener.
struct Halver : Object, IHealListen {
    std::vector<float>& heard;
    explicit Halver(std::vector<float>& heard) : heard(heard) {}
    void Healing_(HealAmounts& amounts, Character, const Characters&, HealingValue, const Visitors&,
                  float) override {
        heard.push_back(amounts.at(0));
        amounts[0] /= 2;
    }
    void HealBasedOnAnotherHp_(HealAmounts&, Character, const Characters&, HealingValue, EBuffHPType, bool,
                               const Visitors&, float) override {}
};

TEST(EldertreeListen, TellsItsOwnListenersFirst) {
    Battle battle({Dummy()}, {Dummy()});
    const Battle::Unit& healer = battle.Mine();
    std::vector<float> heard;
    Halver own(heard), other(heard);
    HealingSystem::AddListener(healer, &other);
    EldertreeListen way;
    way.AddNotify(healer, &own);
    HealingSystem::SetupFunc(&way);
    healer->SetCurrentHp(100);
    EXPECT_EQ(HealingSystem::Heal(healer, {healer}, 80, {}, 0), HealAmounts{20});
    EXPECT_EQ(heard, (std::vector<float>{80, 40}));
    EXPECT_EQ(healer->CurrentHp(), 180);
    HealingSystem::ClearALl();
}

// --- The lists

TEST(UnitListeners, AreToldAsOftenAsTheyWereAdded) {
    Battle battle({Dummy()}, {Dummy()});
    const Ref<ICharacter> mine = battle.Mine(), enemy = battle.Enemy();
    UnitListeners<Ear> list;
    Ear one, two;
    const auto told = [&] {
        one.hits = two.hits = 0;
        for (const auto& unit : {mine, enemy}) list.Notify(unit, [](Ear& ear) { ++ear.hits; });
        return std::pair(one.hits, two.hits);
    };
    for (Ear* ear : {&one, &one, &two}) list.Listen(mine, ear);
    list.Listen(enemy, &one);
    EXPECT_EQ(told(), std::pair(3, 1));
    list.Remove(mine, &one);
    EXPECT_EQ(told(), std::pair(1, 1));
    list.Listen(mine, &one);
    list.RemoveListenner(&one);
    EXPECT_EQ(told(), std::pair(0, 1));
    list.Clear();
    EXPECT_EQ(told(), std::pair(0, 0));
}

TEST(UnitListeners, AreAllToldWhenOneLeavesMeanwhile) {
    Battle battle({Dummy()}, {Dummy()});
    const Ref<ICharacter> unit = battle.Mine();
    UnitListeners<Ear> list;
    Ear first, second;
    for (Ear* ear : {&first, &second}) list.Listen(unit, ear);
    const auto leave = [&](Ear& ear) {
        ++ear.hits;
        list.Remove(unit, &ear);
    };
    for (int i = 0; i < 2; ++i) list.Notify(unit, leave);
    EXPECT_EQ(std::pair(first.hits, second.hits), std::pair(1, 1));
}

}  // namespace
}  // namespace talvenor
