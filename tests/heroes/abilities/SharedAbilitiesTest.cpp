#include <gtest/gtest.h>

#include "battle/actions/DamageActions.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/units/BossCharacter.h"
#include "engine/core/Pooled.h"
#include "engine/describe/Describe.h"
#include "heroes/abilities/HeroHelpers.h"
#include "spare/skills/EffectStackable.h"
#include "spare/skills/IncreaseExtra.h"
#include "support/TriedAbility.h"

namespace talvenor {

/// An ability like those of heroes: it acts once, and takes a second.
class Kit : public HeroAbility {
public:
    std::vector<Ref<KSkill::Action>> Actions;

    void Initialize(AbilityController&) override { steps_ = 0; }
    void DoUpdate(AbilityController&, float) override {
        if (++steps_ == 1) KSkill::ActAll(Actions, Owner_, {Owner_}, Controller_->GetAllModifier());
        if (steps_ == 60) Completed();
    }

private:
    int steps_ = 0;
};
DESCRIBE(Kit, MEMBERS(Actions));

namespace {

/// Starts an ability of class `T` for Mine, and returns its running copy.
template <class T>
Ref<T> Start(const Battle& battle, const std::string& json) {
    AbilityController& controller =
        AbilityManager::Instance().AddExtraAbility(battle.Mine(), Written<BaseAbility>(json));
    controller.StartAbility();
    return controller.CurrentState().As<T>();
}

TEST(HeroAbility, ActsWithCopiesThatServeAgain) {
    Battle battle({Dummy()}, {Dummy()});
    const auto asset = Written<Kit>(R"({"$type": "Kit", "Actions": [{"$type": "Tally"}]})");
    Tally::count = 0;
    KSkill::Action* copy = nullptr;
    for (int use = 1; use <= 3; ++use) {
        AbilityController& controller = AbilityManager::Instance().LendExtraAbility(battle.Mine(), asset);
        controller.StartAbility();
        EXPECT_EQ(Tally::count, use);
        const Ref<Kit> kit = controller.CurrentState().As<Kit>();
        ASSERT_TRUE(kit);
        EXPECT_NE(kit->Actions[0], asset->Actions[0]);
        if (!copy) copy = kit->Actions[0].Get();
        EXPECT_EQ(kit->Actions[0].Get(), copy) << "takes new memory";
        battle.Run(1.5f);
        EXPECT_TRUE(controller.IsCompeleted());
    }
    EXPECT_EQ(battle.errors, "");
}

TEST(EffectStackable, StacksOnEachVictimByItself) {
    Battle battle({Dummy().At(2, 2)}, {Dummy().Level(10).At(2, 3), Dummy().Level(10).At(1, 3)});
    Start<EffectStackable>(battle, R"({"$type": "EffectStackable", "_Decrease": {"TimeExist": 3, "Amount": 3,
                                       "PercentPerStack": 10}})");
    const float whole = battle.Enemy()->Defense();
    for (const size_t victim : {0, 1, 0}) Strike(battle.Mine(), battle.Enemy(victim));
    EXPECT_NEAR(battle.Enemy(0)->Defense(), 0.8f * whole, 0.1f);
    EXPECT_NEAR(battle.Enemy(1)->Defense(), 0.9f * whole, 0.1f);
    battle.Run(3.2f);
    EXPECT_NEAR(battle.Enemy(0)->Defense(), whole, 0.1f);
    battle.Mine()->ImDead();
    battle.Run(0.1f);
    Strike(battle.Mine(), battle.Enemy());
    EXPECT_NEAR(battle.Enemy(0)->Defense(), whole, 0.1f);
}

TEST(IncreaseExtra, RaisesEachUltimateMore) {
    Battle battle({Hero("Leoric").At(2, 3).Level(130)}, {Dummy().Level(240).At(2, 4)});
    battle.Mine()->DoDisarm(MakePooled<CCValueTimer>(99.0f), nullptr);
    battle.Enemy()->SetRecovery(0);
    battle.Enemy()->OriginDefense = 0;
    const auto harm = [&] {
        const float before = Lost(battle.Enemy());
        battle.Mine()->SetFury(100);
        battle.Run(3);
        return Lost(battle.Enemy()) - before;
    };
    const float plain = harm();
    EXPECT_GT(plain, 50);
    const Ref<IncreaseExtra> increase =
        Start<IncreaseExtra>(battle, R"({"$type": "IncreaseExtra", "PercentFactorPerTick": 0.5,
                                "PercentIncreaseDamaged": {"modifierDamaged": {"factor": 1}}})");
    ASSERT_TRUE(increase);
    const float first = harm(), second = harm();
    EXPECT_NEAR(first / plain, 1.5f, 0.15f);
    EXPECT_NEAR(second / plain, 2, 0.2f);
}

TEST(HP_Ulti, RaisesTheMaximumAndGivesAPartOfIt) {
    for (const auto& [share, scaling, hp, maximum, left] : {std::tuple{0.1f, 1.0f, 500, 1100, 600},
                                                            {0.1f, 0.0f, 500, 1100, 500},
                                                            {-0.5f, 1.0f, 800, 500, 500}}) {
        Battle battle({Dummy()}, {Dummy()});
        BaseCharacter& unit = *battle.Mine();
        unit.SetMaxHP(1000);
        unit.SetCurrentHp(static_cast<float>(hp));
        EXPECT_EQ(HP_Ulti::IncreaseMaxHP(unit, share, scaling), 1000 * share);
        EXPECT_EQ(unit.MaxHP(), maximum);
        EXPECT_EQ(unit.CurrentHp(), left);
    }
}

TEST(CC_, StunsWhoeverIsNotImmune) {
    Battle battle({Dummy()}, {Dummy()});
    const CCToken token = MakePooled<CCValueTimer>(1.0f);
    battle.Enemy()->DoImmune(MakePooled<CCValueTimer>(1.0f), nullptr);
    EXPECT_FALSE(CC_::Stun(battle.Enemy(), token, battle.Mine()));
    EXPECT_FALSE(battle.Enemy()->IsStunned());
    EXPECT_TRUE(CC_::Stun(battle.Mine(), token, battle.Enemy()));
    EXPECT_TRUE(battle.Mine()->IsStunned());
}

TEST(SkillDamage, PassesOverTheDead) {
    Battle battle({Dummy()}, {Dummy(), Dummy()});
    int kills = 0;
    battle.Mine()->OnKill.Add([&](const auto&, const auto&) { ++kills; });
    for (int blow = 0; blow < 3; ++blow)
        SkillDamage::Deal(battle.Mine(), battle.Enemy(), 1e6f, DamageType::Pure);
    EXPECT_EQ(kills, 1);
}

TEST(WorldBoss, IsKnownToThoseWhoFaceIt) {
    for (const int id : {35, 27}) {
        Battle battle({Dummy()}, {Boss(id)});
        EXPECT_EQ(BossCharacter::IsWorldBossAgainst(*battle.Mine()), id == 35);
        EXPECT_FALSE(BossCharacter::IsWorldBossAgainst(*battle.Enemy()));
    }
}

}  // namespace
}  // namespace talvenor
