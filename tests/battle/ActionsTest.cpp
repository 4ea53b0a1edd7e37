#include <gtest/gtest.h>

#include "battle/actions/AttributeActions.h"
#include "battle/actions/BuffActions.h"
#include "battle/actions/Burns.h"
#include "battle/actions/DamageActions.h"
#include "battle/actions/Debuff.h"
#include "battle/actions/NormalAttackCounters.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/actions/NormalAttackHooks.h"
#include "battle/actions/Resurrection.h"
#include "battle/actions/ShieldActions.h"
#include "battle/actions/SummonMagicArena.h"
#include "battle/actions/Trackers.h"
#include "battle/services/BurnedDamagedManager.h"
#include "battle/services/ShieldManager.h"
#include "spare/skills/LastingActions.h"
#include "spare/skills/NormalAttackActions.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using namespace KSkill;

float Strike(Battle& battle, float amount, DamageType type = DamageType::Pure) {
    const float before = battle.Enemy()->CurrentHp();
    battle.Enemy()->OnTakeSkillDamage({.amount = amount, .type = type, .attacker = battle.Mine()});
    return before - battle.Enemy()->CurrentHp();
}

// --- Shields

struct ShieldTest : testing::Test {
    Battle battle{{Dummy().At(2, 2)}, {Dummy().At(2, 4)}};
    BuffShield& shield = battle.Make<BuffShield>();
    int broken = 0;

    void Give(float points, DamageType kind = DamageType::All) {
        shield.flatDamage = points;
        shield.damageType = kind;
        shield.OnShieldBroken.Add([this](CreateShield&, const Ref<ICharacter>&) { ++broken; });
        battle.Act(shield);
    }
};

TEST_F(ShieldTest, TakesHitsUntilItIsUsedUp) {
    Give(100);
    EXPECT_EQ(Strike(battle, 30), 0);
    EXPECT_EQ(shield.Remaining(battle.Enemy()), 70);
    EXPECT_EQ(Strike(battle, 90), 20);
    EXPECT_EQ(broken, 1);
    EXPECT_EQ(Strike(battle, 10), 10);
}

TEST_F(ShieldTest, LeavesOtherKindsOfDamage) {
    Give(100, DamageType::Physical);
    EXPECT_EQ(Strike(battle, 30, DamageType::Pure), 30);
    EXPECT_EQ(shield.Remaining(battle.Enemy()), 100);
}

TEST_F(ShieldTest, EndsWithItsTime) {
    Give(100);
    battle.Run(3.1f);
    EXPECT_EQ(broken, 1);
    EXPECT_EQ(Strike(battle, 30), 30);
}

TEST_F(ShieldTest, IsStrippedWithoutAnEvent) {
    Give(100);
    battle.Act(battle.Make<BreakShield>());
    EXPECT_EQ(Strike(battle, 30), 30);
    EXPECT_EQ(broken, 0);
}

TEST(ShieldWithinCooldown, ComesBackOnce) {
    Battle battle({Dummy()}, {Dummy()});
    auto& shield = battle.Make<ShieldWithinCooldown>();
    shield.PercentBasedOnCasterAttackDamage = 1;
    shield.damageType = DamageType::All;
    shield.TimeExsist = 30;
    shield.DurationOfShield = 2;
    shield.Cooldown = 3;
    const float points = battle.Mine()->AttackDamage();
    battle.Act(shield);
    Strike(battle, points + 100);  // it ends by a hit, and later its time ends, too
    const auto wait = [&](float seconds) {
        for (int step = 0; step < static_cast<int>(seconds * 60); ++step) {
            battle.Run(1.0f / 60);
            shield.DoUpdate(battle.Mine(), {battle.Enemy()}, 1.0f / 60, {});
        }
    };
    wait(2.9f);
    EXPECT_FALSE(shield.IsContains(battle.Enemy()));
    wait(0.2f);
    EXPECT_TRUE(shield.IsContains(battle.Enemy()));
    EXPECT_EQ(ShieldManager::Instance().ShieldSystem.AllShields().size(), 1u);
}

// --- Stats

TEST(ModifierAttribute, ChangesAStatForAWhile) {
    Battle battle({Dummy()}, {Dummy()});
    auto& weaken = battle.Make<ModifierAttribute>();
    weaken.TypeBuff = TypeModify::DEBUFF;
    weaken.SoftProperties = {{"ModifyAttackDamage", SoftCCValueTimer(2, -10, 0)}};
    const float before = battle.Enemy()->AttackDamage();
    battle.Act(weaken);
    battle.Run(0.1f);
    EXPECT_NEAR(battle.Enemy()->AttackDamage(), before * 0.9f, 0.01f);
    battle.Run(2);
    EXPECT_NEAR(battle.Enemy()->AttackDamage(), before, 0.01f);
}

TEST(ModifierAttribute, GivesBackWhatItAddedToANumber) {
    Battle battle({Dummy()}, {Dummy()});
    auto& strengthen = battle.Make<ModifierAttribute>();
    strengthen.PropertiesChanged = {{"PercentHealingIsAmplified", 5, 10}};
    const auto amplified = [&] { return battle.Enemy()->percentHealingIsAmplified; };
    battle.Enemy()->SetPercentHealingIsAmplified(200);
    battle.Act(strengthen);
    EXPECT_NEAR(amplified(), 225, 0.01f);
    battle.Enemy()->SetPercentHealingIsAmplified(325);
    strengthen.Remove(battle.Mine(), {battle.Enemy()}, {});
    EXPECT_NEAR(amplified(), 300, 0.01f);
}

TEST(StealAttribute, GivesTheCasterWhatTheTargetLoses) {
    Battle battle({Dummy()}, {Dummy()});
    auto& theft = battle.Make<StealAttribute>();
    theft.TimeSteal = 2;
    theft.SoftProperties = {{"ModifyAttackDamage", SoftCCValueTimer(9, -10, 0)}};
    const float mine = battle.Mine()->AttackDamage(), theirs = battle.Enemy()->AttackDamage();
    battle.Act(theft);
    battle.Run(0.1f);
    const float lost = theirs - battle.Enemy()->AttackDamage();
    EXPECT_NEAR(lost, theirs * 0.1f, 0.01f);
    EXPECT_NEAR(battle.Mine()->AttackDamage(), mine + lost, 0.01f);
    battle.Run(2);
    EXPECT_NEAR(battle.Mine()->AttackDamage(), mine, 0.01f);
}

TEST(BuffHardCC, HoldsUntilItsTimeIsOverOrItIsTakenBack) {
    Battle battle({Dummy()}, {Dummy()});
    auto& stun = battle.Make<BuffHardCC>();
    stun.HardProperties = {{"Stun", CCValueTimer(1)}, {"Unheard of", CCValueTimer(1)}};
    battle.Act(stun);
    battle.Run(0.5f);
    EXPECT_TRUE(battle.Enemy()->IsStunned());
    battle.Run(0.6f);
    EXPECT_FALSE(battle.Enemy()->IsStunned());
    stun.Reset();
    stun.HardProperties[0].valueModify.IsForce = true;  // the stun doesn't end by itself
    for (int i = 0; i < 2; ++i) battle.Act(stun);
    stun.Remove(battle.Mine(), {battle.Enemy()}, {});
    EXPECT_FALSE(battle.Enemy()->IsStunned());
}

TEST(TakeMoreDamage, RaisesItsKindsOnly) {
    Battle battle({Dummy()}, {Dummy()});
    auto& expose = battle.Make<TakeMoreDamage>();
    expose.Percent = 0.25f;
    expose.dmgType = DamageType::Pure;
    battle.Act(expose);
    EXPECT_EQ(Strike(battle, 100), 125);
    expose.Reset();
    EXPECT_EQ(Strike(battle, 100), 100);
}

TEST(DebuffHealing, HalvesWhatIsHealed) {
    Battle battle({Dummy()}, {Dummy()});
    Strike(battle, 200);
    battle.Act(battle.Make<DebuffHealing>());
    const float before = battle.Enemy()->CurrentHp();
    battle.Enemy()->ReceiveHp(battle.Mine(), 100, 0);
    EXPECT_EQ(battle.Enemy()->CurrentHp() - before, 50);
}

TEST(Debuff, TheSameRecordStartsAnew) {
    Battle battle({Dummy()}, {Dummy()});
    const auto slow = std::make_shared<D_Slow>(2.0f, 20.0f, 20.0f);
    const float before = battle.Enemy()->AttackSpeed();
    Debuff::Apply(slow, battle.Enemy(), battle.Mine());
    battle.Run(1.5f);
    const float slowed = battle.Enemy()->AttackSpeed();
    EXPECT_LT(slowed, before);
    Debuff::Apply(slow, battle.Enemy(), battle.Mine());
    battle.Run(1.5f);
    EXPECT_FLOAT_EQ(battle.Enemy()->AttackSpeed(), slowed);
    Debuff::Remove(slow);
    battle.Run(0.1f);
    EXPECT_FLOAT_EQ(battle.Enemy()->AttackSpeed(), before);
}

// --- Over time

TEST(Burn, HurtsEverySecondUntilACleanse) {
    Battle battle({Dummy()}, {Dummy().Level(130)});
    auto& fire = battle.Make<IgniteBurn>();
    fire.burn.Duration_ = 9;
    fire.burn.Interval_ = 1;
    fire.burn.PercentBasedOnAttack = 50;
    battle.Act(fire);
    const float before = battle.Enemy()->CurrentHp();
    battle.Run(3.5f);
    const float burnt = battle.Enemy()->CurrentHp();
    EXPECT_LT(burnt, before);
    EXPECT_EQ(BurnedDamagedManager::All().size(), 1u);
    battle.Act(battle.Make<RemoveNegativeEffect>());
    battle.Run(3);
    EXPECT_GE(battle.Enemy()->CurrentHp(), burnt);
}

TEST(SummonMagicArena, WorksOnWhoIsThere) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    auto& slow = battle.Make<ModifierAttribute>();
    slow.SoftProperties = {{"ModifyMovementSpeed", SoftCCValueTimer(99, -50, 0)}};
    auto& arena = battle.Make<SummonMagicArena>();
    arena.BuffsWhenIntoPlace = {&slow};
    arena.TimeExists = 5;
    const Characters first{battle.Enemy(0)}, second{battle.Enemy(1)};
    const float speed = battle.Enemy()->MovementSpeed();
    const auto is_slow = [&](size_t i) { return battle.Enemy(i)->MovementSpeed() < speed * 0.6f; };
    arena.Act(battle.Mine(), {}, {});
    arena.DoUpdate(battle.Mine(), first, 0.1f, {});
    battle.Run(0.1f);
    EXPECT_TRUE(is_slow(0) && !is_slow(1));
    arena.DoUpdate(battle.Mine(), second, 0.1f, {});
    battle.Run(0.1f);
    EXPECT_TRUE(!is_slow(0) && is_slow(1));
    arena.DoUpdate(battle.Mine(), second, 5, {});
    battle.Run(0.1f);
    EXPECT_TRUE(arena.IsCompleted);
    EXPECT_FALSE(is_slow(1));
}

// --- Normal attacks

void Hit(Battle& battle, int times) {
    for (int i = 0; i < times; ++i) Strike(battle.Mine(), battle.Enemy());
}

TEST(EffectOnNormalAttack, RidesEveryThirdAttack) {
    Battle battle({Dummy()}, {Dummy().Level(100)});
    Tally& tally = battle.Make<Tally>();
    auto& give = battle.Make<KSkill::GiveEffectOnNormalAttack>();
    give.effect.stack = 3;
    give.effect.AmountExecuteEffect = 2;
    give.effect._Acts = {&tally};
    give.Act(battle.Mine(), {battle.Mine()}, {});
    Tally::count = 0;
    for (const int expected : {0, 0, 1, 1, 1, 2, 2, 2, 2}) {
        Hit(battle, 1);
        EXPECT_EQ(Tally::count, expected);
    }
}

TEST(CreateInstanceBasicAttackData, StrikesWithoutCountingOrSettingItselfOff) {
    Battle battle({Dummy()}, {Dummy().Level(100)});
    auto& strike = battle.Make<CreateInstanceBasicAttackData>();
    strike.damageType = DamageType::Pure;
    strike.IsApplyHitEffect = true;
    auto& give = battle.Make<KSkill::GiveEffectOnNormalAttack>();
    give.effect._Acts = {&strike};
    give.Act(battle.Mine(), {battle.Mine()}, {});
    battle.Mine()->SetCriticalRate(-1);
    const float before = battle.Enemy()->CurrentHp();
    battle.Act(strike);
    const float twice = before - battle.Enemy()->CurrentHp();  // the strike, and one blow of the hit effect
    EXPECT_GT(twice, 0);
    strike.PercentDamaged = 2;
    strike.IsApplyHitEffect = false;
    battle.Act(strike);
    EXPECT_EQ(before - battle.Enemy()->CurrentHp(), twice * 2);
}

TEST(CriticalNormalAttack, MakesEveryThirdCritical) {
    Battle battle({Dummy()}, {Dummy()});
    battle.Mine()->SetCriticalRate(-1);
    auto& critical = battle.Make<CriticalNormalAttack>();
    critical.stack = 3;
    critical.Act(battle.Mine(), {battle.Mine()}, {});
    std::string pattern;
    for (int i = 0; i < 6; ++i) pattern += SetOut(battle.Mine(), battle.Enemy())->isCritDmg ? '!' : '.';
    EXPECT_EQ(pattern, "..!..!");
}

TEST(TrackingCharacter, StopsAtItsLimit) {
    Battle battle({Dummy()}, {Dummy().Level(100)});
    auto& track = battle.Make<TrackingCharacter>();
    track.OnNormalAttack = true;
    track.Limit = 3;
    track.BuffWhenTrigger = {&battle.Make<Tally>()};
    track.Act(battle.Mine(), {battle.Mine()}, {});
    Tally::count = 0;
    Hit(battle, 5);
    EXPECT_EQ(Tally::count, 3);
}

// --- Death

TEST(Resurrection, BringsAUnitBackOnce) {
    Battle battle({Dummy(), Dummy()}, {Dummy()});
    auto& promise = battle.Make<Resurrection>();
    promise.TimeToResurrection = 1;
    promise.HpPercentWhenResurrected = 0.5f;
    promise.Act(battle.Mine(1), {battle.Mine()}, {});
    battle.Mine()->ImDead();
    battle.Run(0.5f);
    EXPECT_FALSE(battle.Mine()->IsAlive() && !battle.Mine()->IsResurrectting());
    battle.Run(3);
    EXPECT_TRUE(battle.Mine()->IsAlive());
    EXPECT_NEAR(battle.Mine()->CurrentHpPercent(), 50, 3);
    battle.Mine()->ImDead();
    battle.Run(3);
    EXPECT_FALSE(battle.Mine()->IsAlive());
}

}  // namespace
}  // namespace talvenor
