// Bonuses that a skill has against only some of its targets.

#include <gtest/gtest.h>

#include "battle/actions/DamageActions.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityStarts.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

/// Doubles the damage that one unit takes.
class Grudge : public IVisitor {
public:
    Ref<Object> against;
    float CalculateExtraWithData(DamagedHasVistior& x, const Ref<Object>& data) override {
        return data == against ? x.value_ : 0;
    }
    void Add(AbilityController& use, BaseAbility&) { use.AddModifier(this); }
};

void ExpectOnlyTheSecondHurtTwice(const Battle& battle) {
    const float usual = Lost(battle.Enemy(0));
    EXPECT_GT(usual, 100);
    EXPECT_GT(Lost(battle.Enemy(1)) / usual, 1.9f);
    EXPECT_NEAR(Lost(battle.Enemy(2)) / usual, 1, 0.02f);
}

template <class Damage>
void Strike() {
    Battle battle({Hero("Oona").Idle().Level(130)}, {Rock(), Rock(), Rock()});
    Grudge grudge;
    grudge.against = battle.Enemy(1);
    auto& damage = battle.Make<Damage>();
    damage.PercentBasedOnCasterAttribute = 100;
    damage.Act(battle.Mine(), {battle.Enemy(0), battle.Enemy(1), battle.Enemy(2)}, {&grudge});
    ExpectOnlyTheSecondHurtTwice(battle);
}

TEST(Bonuses, StayWithTheOneTheyAreMeantFor) {
    Strike<KSkill::CreateDamage>();
    Strike<KSkill::CreateDamageAndSubAction>();
}

TEST(Bonuses, InAStormStayWithTheOneTheyAreMeantFor) {
    Battle battle({Hero("Viktor").At(2, 1).Level(130).Fury(100)},
                  {Rock().At(2, 4), Rock().At(3, 4), Rock().At(2, 5)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), nullptr);
    for (const size_t i : {0, 1, 2}) battle.Enemy(i)->SetRecovery(0);
    Grudge grudge;
    grudge.against = battle.Enemy(1);
    AbilityStarts::Before.Add<&Grudge::Add>(&grudge);
    battle.Run(2);
    ExpectOnlyTheSecondHurtTwice(battle);
}

/// Beasts have an advantage over elves.
TEST(Bonuses, ARaceBonusAppliesOnlyToTheCounteredRace) {
    Battle battle({Hero("Grum").Idle().Level(130)}, {Hero("Oona").Idle().Health(1000000), Rock()});
    auto& scratch = battle.Make<KSkill::DoCreateDamage>();
    scratch.flatDamage = 1000;
    scratch.damageType = DamageType::Pure;
    scratch.DoUpdate(battle.Mine(), {battle.Enemy(0), battle.Enemy(1)}, 0.1f, {});
    EXPECT_GT(Lost(battle.Enemy(0)), 1000);
    EXPECT_EQ(Lost(battle.Enemy(1)), 1000);
}

}  // namespace
}  // namespace talvenor
