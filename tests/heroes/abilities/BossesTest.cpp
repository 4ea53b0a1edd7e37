#include <gtest/gtest.h>

#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/BaseAbility.h"
#include "battle/units/BossCharacter.h"
#include "engine/time/Clock.h"
#include "heroes/abilities/BossAbilities.h"
#include "heroes/abilities/TranquiBoss.h"
#include "support/Battle.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

using Unit = Battle::Unit;
constexpr int kSuccubus = 27, kBomber = 57, kKaiser = 18, kTranqui = 35, kNagaQueen = 48;

AbilityController& Use(const Unit& unit, const std::string& ability) {
    AbilityController& controller =
        AbilityManager::Instance().AddExtraAbility(unit, Written<BaseAbility>(ability));
    controller.StartAbility();
    return controller;
}
float PercentLost(const Unit& unit) { return 100 - unit->CurrentHpPercent(); }

struct BossPromise {
    int boss;
    bool (*isKept)(CCharacter&);
};
class Bosses : public testing::TestWithParam<BossPromise> {};

TEST_P(Bosses, UseTheirUltimates) {
    Battle battle({Dummy().Level(130), Dummy().Level(130)}, {Boss(GetParam().boss).Fury(100)});
    bool isKept = false;
    for (int step = 0; step < 20 && !isKept; ++step) {
        battle.Run(0.2f);
        isKept = GetParam().isKept(*battle.Mine()) || GetParam().isKept(*battle.Mine(1));
    }
    EXPECT_TRUE(isKept);
    battle.Run(30);  // lets them use everything else
    EXPECT_EQ(battle.errors, "");
}
INSTANTIATE_TEST_SUITE_P(
    All, Bosses,
    testing::Values(BossPromise{kSuccubus, [](CCharacter& unit) { return unit.IsMesmerized(); }},
                    BossPromise{kBomber, [](CCharacter& unit) { return unit.IsStunned(); }},
                    BossPromise{kKaiser, [](CCharacter& unit) { return unit.IsTaunted(); }},
                    BossPromise{kTranqui, [](CCharacter& unit) { return unit.IsRooted(); }},
                    BossPromise{kNagaQueen, [](CCharacter& unit) { return unit.IsIntoStone(); }}));

TEST(BossKaiser, ChallengesWhoeverHurtHimMost) {
    Battle battle({Dummy().Level(130), Dummy().Level(130), Dummy().Level(130)}, {Boss(kKaiser).Fury(100)});
    battle.Mine(0)->totalDealDamage = 10;
    battle.Mine(1)->totalDealDamage = 500;
    battle.Run(2);
    EXPECT_TRUE(battle.Mine(1)->IsTaunted());
    EXPECT_FALSE(battle.Mine(0)->IsTaunted() || battle.Mine(2)->IsTaunted());
}

TEST(EnrageAbility, GrowsByMilestones) {
    Battle battle({Dummy()}, {Boss(kTranqui).Idle()});
    const Ref<BossCharacter> boss = battle.Enemy().As<BossCharacter>();
    auto& rage = battle.Make<EnrageAbility>();
    rage.Factor = 0.1f;
    rage.DamageMilestone = {0, 1000, 5000};
    rage.EnrageMilestone = {0, 4};
    rage.DamageDealtToReachNextEnrage = {100, 250, 1000};
    rage.Act(boss, {boss}, {});
    const float calm = boss->AttackDamage();
    struct Case {
        uint32_t damage, level;
    };
    for (const auto [damage, level] :
         {Case{600, 2}, Case{1000, 4}, Case{1001, 4}, Case{5000, 8}, Case{6000, 8}}) {
        boss->DamagedReceive = damage;
        boss->OnBossTakeDamaged(boss, 1);
        EXPECT_EQ(boss->TotalEnrage, level) << damage;
        EXPECT_NEAR(boss->AttackDamage(), calm + boss->OriginAttackDamge * 0.1f * static_cast<float>(level),
                    1);
    }
    rage.DamageDealtToReachNextEnrage = {100, 0};  // broken tables change nothing
    boss->DamagedReceive = 10;
    boss->OnBossTakeDamaged(boss, 1);
    EXPECT_EQ(boss->TotalEnrage, 8u);
    rage.Reset();
    EXPECT_EQ(boss->AttackDamage(), calm);
}

TEST(PetrifyingGaze, SparesWhoeverHasAShield) {
    Battle battle({Dummy().Level(130), Dummy().Level(130)}, {Boss(kNagaQueen).Idle()});
    const TriedAbility guard(
        battle.Mine(1), kSelf,
        R"({"$type": "ShieldBasedOnMaxHp", "PercentBasedOnMaxHP": 0.5, "TimeExsist": 9, "damageType": "All"})");
    guard.Use();
    Use(battle.Enemy(),
        R"({"$type": "PetrifyingGazeAbility", "stoneDuration": 2, "percentDameTakenIncrease": 20,
        "targetFinder": {"$type": "AOETerm", "Range": 7, "relationShip": "Enemies"}})");
    EXPECT_TRUE(battle.Mine(0)->IsIntoStone());
    EXPECT_EQ(battle.Mine(0)->PercentDecreaseDamge(), -20);
    EXPECT_FALSE(battle.Mine(1)->IsIntoStone());
    EXPECT_EQ(battle.Mine(1)->PercentDecreaseDamge(), 0);
}

TEST(RoyalAmbassador, TurnsHealsIntoWoundsForAWhile) {
    Battle battle({Dummy().Level(130)}, {Boss(kSuccubus).Idle()});
    const Unit& unit = battle.Mine();
    unit->SetCurrentHp(static_cast<float>(unit->MaxHP()) / 2);
    AbilityController& curse =
        Use(battle.Enemy(), R"({"$type": "RoyalAmbassadorAbility", "percentDameFromHeal": 50,
        "typeDameFromHeal": "Pure", "duration": 2})");
    const float before = unit->CurrentHp();
    unit->ReceiveHp(unit, 300, 0);
    EXPECT_NEAR(unit->CurrentHp(), before - 150, 2);
    curse.OnEnd();  // also when it ends before its time
    const float wounded = unit->CurrentHp();
    unit->ReceiveHp(unit, 300, 0);
    EXPECT_NEAR(unit->CurrentHp(), wounded + 300, 1);
}

TEST(DarknessArise, LastsLongerOnceForAnAngryCaster) {
    for (const int blows : {0, 1, 3}) {
        Battle battle({Dummy().Level(130)}, {Dummy().Level(130)});
        const TriedAbility dark(
            battle.Mine(), kNearestEnemy,
            R"({"$type": "DarknessArise", "flatDamage": 100, "damageType": "Pure", "Duration": 2.5,
                                    "Interval": 1, "TimeIncrease": 1, "IsRefreshWhenNormalAttackOrUseSkill": true})");
        dark.Use();
        battle.Run(1.5f);
        for (int blow = 0; blow < blows; ++blow)
            battle.Mine()->OnCreatedNormalAttackData(battle.Mine(), battle.Enemy());
        battle.Run(4);
        EXPECT_NEAR(Lost(battle.Enemy()), blows > 0 ? 400 : 300, 60) << blows;
    }
}

// --- The waking storm

TEST(TranquiBoss, DrainsThoseWhomHeBinds) {
    Battle battle({Dummy().Level(130), Dummy().Level(130)}, {Boss(kTranqui).Idle()});
    Use(battle.Enemy(),
        R"({"$type": "TranquiBossAbility1", "percentDameByMaxHp": 2, "damageType": "Pure", "duration": 5,
        "damageInterval": 1})");
    EXPECT_TRUE(battle.Mine()->IsDisarmed());
    EXPECT_NEAR(PercentLost(battle.Mine()), 2, 0.5f);
    battle.Run(1.5f);
    battle.Mine(1)->RemoveNegativeEffect();
    battle.Run(6);
    EXPECT_NEAR(PercentLost(battle.Mine()), 10, 0.9f);
    EXPECT_NEAR(PercentLost(battle.Mine(1)), 4, 0.9f);
}

const std::string kBlow =
    R"("blow": {"percentNormalAttackDame": 50, "totalLightningStrikes": 5, "lightningStrikeDamageConfig": {"$type": "Tally"}})";

TEST(TranquiBoss, AnswersBlowsWithLightningUntilHisShieldBreaks) {
    Battle battle({Dummy().Level(130)}, {Boss(kTranqui).Idle()});
    const Unit& boss = battle.Enemy();
    Tally::count = 0;
    static int other;
    other = 0;
    boss->OnNormalAttackWhenHit.Add(
        [](const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData&) { ++other; });
    Use(boss,
        R"({"$type": "TranquiBossAbility2", "duration": 8, "percentDecreaseDame": 30, "isLightningDuplicate": true,
        )" + kBlow +
            "}");
    EXPECT_EQ(boss->PercentDecreaseDamge(), 30);
    EXPECT_TRUE(boss->IsDontReceiveDameBurn());
    Strike(boss, battle.Mine());
    EXPECT_EQ(Tally::count, 2) << "one enemy is struck twice at most";
    EXPECT_EQ(other, 0) << "his blows do nothing else meanwhile";
    KSkill::BreakShield::BreakAllShields(boss);
    EXPECT_EQ(boss->PercentDecreaseDamge(), 0);
    EXPECT_FALSE(boss->IsDontReceiveDameBurn());
    Strike(boss, battle.Mine());
    EXPECT_EQ(Tally::count, 2);
    EXPECT_EQ(other, 1);
}

TEST(TranquiBoss, StrikesEachEnemyBeforeAnyTwice) {
    for (const bool isLightningDuplicate : {false, true}) {
        Battle battle({Dummy().Level(130), Dummy().Level(130), Dummy().Level(130)}, {Boss(kTranqui).Idle()});
        Tally::count = 0;
        auto storm =
            Written<KSkill::Action>(R"({"$type": "TranquiBossNormalAttackAction", "isLightningDuplicate": )" +
                                    std::string(isLightningDuplicate ? "true, " : "false, ") + kBlow + "}");
        CopyForBattle(storm)->Act(battle.Enemy(), {battle.Enemy()}, {});
        Strike(battle.Enemy(), battle.Mine());
        EXPECT_EQ(Tally::count, isLightningDuplicate ? 3 : 5);
    }
}

TEST(TranquiBoss, WeakensOtherClassesEveryThirdDay) {
    Battle battle({Hero("Bomber").Idle()}, {Boss(kTranqui).Idle()});
    const DateTime start = DateTime::Of(2024, 1, 1);
    auto& aura = battle.Make<TranquiBossAuraAction>();
    aura.percentReduceDamageDeal = 30;
    const float strength = battle.Mine()->PercentDamageDeal();
    struct Case {
        double hours;
        int phase;
        bool isWeak;  // whether the Bomber, a machine, is weakened
    };
    for (const auto [hours, phase, isWeak] :
         {Case{0, -1, false}, Case{1, 0, true}, Case{72, 1, false}, Case{6 * 24 + 1, 2, true},
          Case{9 * 24, 3, false}, Case{12 * 24, 0, true}}) {
        Clock::SetUtcNow(start.AddSeconds(hours * 3600));
        EXPECT_EQ(TranquiBossAuraAction::GetBossPhaseIndex(), phase) << hours;
        aura.Act(battle.Enemy(), {}, {});
        EXPECT_EQ(battle.Mine()->PercentDamageDeal(), strength - (isWeak ? 30 : 0)) << hours;
    }
    Clock::SetUtcNow({});
}

}  // namespace
}  // namespace talvenor
