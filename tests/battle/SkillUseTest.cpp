#include <gtest/gtest.h>

#include "battle/actions/Resurrection.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/CBehaviour.h"
#include "battle/skills/SkillController.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

// Effects that they have left on others may go on for a while.
TEST(DeadHeroes, HurtNobodyAnyMore) {
    Battle tables({Dummy()}, {Dummy()});
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records()) {
        if (!AbilityManager::Instance().Get("[DataSkill]" + hero->abilities()[0])) continue;
        SCOPED_TRACE(hero->name);
        Battle battle({Hero(hero->name).At(2, 2).Level(130).Fury(100), Dummy().At(0, 0)},
                      {Dummy().At(2, 3).Level(240), Dummy().At(3, 3).Level(240)});
        battle.Run(4);
        for (int life = 0; life < 3 && battle.Mine()->IsAlive(); ++life) {
            battle.Mine()->ImDead();
            battle.Run(3);  // some come back
        }
        battle.Run(18);
        const int before = battle.Mine()->totalDealDamage;
        battle.Run(10);
        EXPECT_EQ(battle.Mine()->totalDealDamage, before);
    }
}

// Each sixth blow of Tolan starts a skill that needs no time, so it begins in the same step. Here he is
// disarmed, and the test counts blows for him.
TEST(Skills, AreNotAimedAtTheFallen) {
    Battle battle({Hero("Tolan").At(2, 3).Level(30)}, {Dummy().At(2, 4), Dummy().At(3, 4)});
    const Ref<BaseCharacter>& tolan = battle.Mine();
    tolan->DoDisarm(MakePooled<CCValueTimer>(9.0f), nullptr);
    battle.Run(1);
    const Ref<BaseCharacter> fallen = tolan->Controller().target().As<BaseCharacter>();
    const Ref<BaseCharacter>& other = battle.Enemy(fallen == battle.Enemy() ? 1 : 0);
    for (int blow = 0; blow < 5; ++blow) tolan->OnReachPointAttack(tolan);
    fallen->ImDead();
    tolan->OnReachPointAttack(tolan);
    battle.Run(0.1f);
    EXPECT_GT(Lost(other), 100);
}

// The damage that a victim reflects can kill the attacker before his blow is counted.
TEST(Skills, SkillsTriggeredByAttacksWorkAfterARevival) {
    Battle battle({Hero("Tolan").At(2, 3).Level(30), Dummy()}, {Dummy().At(2, 4)});
    const Ref<BaseCharacter>& tolan = battle.Mine();
    tolan->DoDisarm(MakePooled<CCValueTimer>(99.0f), nullptr);
    battle.Run(1);
    for (int blow = 0; blow < 5; ++blow) tolan->OnReachPointAttack(tolan);
    tolan->ImDead();
    tolan->OnReachPointAttack(tolan);
    KExecuteUnit::OnResurrect(battle.Mine(1), tolan, {2, 3}, 300);
    tolan->DoDisarm(MakePooled<CCValueTimer>(99.0f), nullptr);
    battle.Run(1);
    EXPECT_EQ(Lost(battle.Enemy()), 0);
    tolan->OnReachPointAttack(tolan);
    battle.Run(0.1f);
    EXPECT_GT(Lost(battle.Enemy()), 100);
}

// Faegon answers each hit at once, so he would never stop if one of them were his own.
TEST(CharmedHeroes, NeverStrikeThemselves) {
    Battle tables({Dummy()}, {Dummy()});
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records()) {
        if (!AbilityManager::Instance().Get("[DataSkill]" + hero->abilities()[0])) continue;
        SCOPED_TRACE(hero->name);
        Battle battle({Hero(hero->name).At(2, 2).Level(130).Signature(30).Fury(100),
                       Hero("Faegon").At(2, 0).Level(130).Health(1000000)},
                      {Rock().At(2, 3)});
        int own = 0;
        for (const Ref<BaseCharacter>& charmed : {battle.Mine(), battle.Mine(1)}) {
            charmed->OnTakeDameFromSkill.Add(
                charmed, [&](const Ref<ICharacter>& by, const auto& victim, auto&) { own += by == victim; });
            charmed->OnReceiveNormalAttack.Add(
                charmed, [&](const auto& victim, const Ref<ICharacter>& by) { own += by == victim; });
            charmed->DoMesmerize(MakePooled<CCValueTimer>(99.0f), battle.Enemy());
        }
        battle.Run(12);
        EXPECT_EQ(own, 0);
    }
}

// A skill that waits when its owner falls starts as soon as he is back and can act.
TEST(Skills, AWaitingSkillStartsAfterARevival) {
    Battle battle({Hero("Leoric").At(2, 1).Level(130), Dummy()}, {Rock().At(2, 4)});
    const Ref<BaseCharacter>& leoric = battle.Mine();
    leoric->DoSilent(MakePooled<CCValueTimer>(9.0f), nullptr);
    leoric->SetFury(100);
    battle.Run(0.5f);
    ASSERT_TRUE(leoric->skillController->IsNotEmpty());
    leoric->ImDead();
    leoric->SetFury(10);
    KExecuteUnit::OnResurrect(battle.Mine(1), leoric, {2, 1}, 300);
    battle.Run(4);
    EXPECT_FALSE(leoric->IsSilenced());
    EXPECT_FALSE(leoric->skillController->IsNotEmpty());
    EXPECT_LT(leoric->Fury(), 10);
}

// Leoric returns to life by himself. For a moment he can neither be hit nor act.
TEST(Skills, WaitUntilWhoeverRisesCanAct) {
    Battle battle({Hero("Leoric").At(2, 3).Level(130).Fury(60)}, {Rock().At(2, 4)});
    const Ref<BaseCharacter>& leoric = battle.Mine();
    leoric->DoDisarm(MakePooled<CCValueTimer>(99.0f), nullptr);
    battle.Run(0.5f);
    const auto health = static_cast<float>(leoric->MaxHP());
    leoric->OnTakeSkillDamage({.amount = 2 * health, .type = DamageType::Pure, .attacker = battle.Enemy()});
    EXPECT_TRUE(leoric->IsResurrectting());
    EXPECT_EQ(leoric->Fury(), 100);
    battle.Run(5);
    EXPECT_LT(leoric->Fury(), 100);
    EXPECT_GT(Lost(battle.Enemy()), 0) << "it was spent for nothing";
}

TEST(CrowdControl, CostsTheSkillThatItInterrupts) {
    using Control = void (CCharacter::*)(const CCToken&, const Ref<Object>&);
    for (const auto& [control, isInterrupted] : {std::pair<Control, bool>{nullptr, false},
                                                 {&CCharacter::DoStun, true},
                                                 {&CCharacter::DoSilent, true},
                                                 {&CCharacter::DoRoot, false}}) {
        for (const float moment : {0.2f, 0.7f}) {  // while he casts, and while he performs
            Battle battle({Hero("Leoric").At(2, 3).Level(130).Fury(100)}, {Dummy().Level(130).At(2, 4)});
            battle.Mine()->DoDisarm(MakePooled<CCValueTimer>(99.0f), nullptr);
            battle.Run(moment);
            if (control) (battle.Mine().Get()->*control)(MakePooled<CCValueTimer>(0.3f), battle.Enemy());
            battle.Run(2);
            EXPECT_EQ(Lost(battle.Enemy()) == 0, isInterrupted) << moment;
            EXPECT_LT(battle.Mine()->Fury(), 50);
        }
    }
}

TEST(CrowdControl, LeavesTheSilencedTheirAttacks) {
    Battle battle({Hero("Leoric").At(2, 1)}, {Dummy().At(2, 4)});
    battle.Mine()->DoSilent(MakePooled<CCValueTimer>(9.0f), battle.Enemy());
    battle.Mine()->SetFury(100);  // a skill waits from here on
    battle.Run(6);                // he has to walk first
    EXPECT_GT(Lost(battle.Enemy()), 0);
    EXPECT_GE(battle.Mine()->Fury(), 100);
}

TEST(Skills, MayBeginAgainAsTheyEnd) {
    Battle battle({Hero("Leoric").At(2, 3).Level(130).Fury(100)}, {Rock().At(2, 4)});
    const Ref<BaseCharacter>& leoric = battle.Mine();
    const std::shared_ptr<Skill> ultimate = leoric->skillController->FindUltimateSkill();
    int uses = 0;
    ultimate->OnCompleted.Add([&](const auto&, const auto&) {
        if (++uses == 1) leoric->SetFury(100);
    });
    battle.Run(5);
    EXPECT_EQ(uses, 2);
    EXPECT_FALSE(leoric->skillController->IsExecute());
}

// A lasting effect keeps the numbers of the cast that it came from.
TEST(CastSkill, LeavesTheNumbersOfEarlierCastsAlone) {
    Battle battle({Dummy()}, {Dummy()});
    AbilityController& controller = AbilityManager::Instance().AddExtraAbility(battle.Mine(), nullptr);
    CastSkill cast;
    cast.TotalTime = 1;
    cast.interval = 1;
    cast.normalize.factor = 3;
    const auto signature = std::make_unique<DamageNormalize>();
    controller.AddModifier(signature.get());
    cast.DoUpdate(controller, 1);
    cast.DoUpdate(controller, 0);
    const Visitors whole = controller.dameModifyerByCasting;
    EXPECT_EQ(FlatValue(10).Accept(whole), 30);
    cast.Reset();
    cast.DoUpdate(controller, 0.5f);
    cast.Force(controller);
    EXPECT_EQ(FlatValue(10).Accept(controller.dameModifyerByCasting), 20);
    EXPECT_EQ(FlatValue(10).Accept(whole), 30);
    EXPECT_EQ(controller.dameModifyerByCasting.size(), 3u);
}

// Turk opens a fight with another ability than he uses later.
TEST(AbilityController, ServesAgainWithTheAbilityThatIsAskedFor) {
    Battle battle({Hero("Bram").Idle()}, {Dummy()});
    const std::shared_ptr<Skill> skill = battle.Mine()->skillController->FindUltimateSkill();
    ASSERT_TRUE(skill);
    const auto use = [&](const std::string& action) {
        const auto ability =
            Written<BaseAbility>(R"({"$type": "Ability", "ActionsController": [{"targetFinder": )" + kSelf +
                                 R"(, "Actions": [)" + action + "]}]}");
        AbilityController& controller = AbilityManager::Instance().GetAbilityController(skill, ability);
        controller.StartAbility();
        battle.Run(0.2f);
        return &controller;
    };
    Tally::count = 0;
    const AbilityController* first = use(R"({"$type": "Tally"})");
    EXPECT_EQ(Tally::count, 1);
    EXPECT_EQ(
        use(R"({"$type": "ModifierAttribute", "PropertiesChanged": [{"PropertiesName": "Fury", "NewValue": 40}]})"),
        first);
    EXPECT_EQ(Tally::count, 1);
    EXPECT_GE(battle.Mine()->Fury(), 40);
}

TEST(AbilityController, LastsAsLongWhenItIsUsedAgainWhileItRuns) {
    Battle battle({Dummy()}, {Dummy()});
    const TriedAbility ability(
        battle.Mine(), kNearestEnemy,
        R"({"$type": "DoCreateDamage", "damageType": "Pure", "flatDamage": 30, "Duration": 1, "Interval": 0.4})");
    for (int use = 0; use < 2; ++use) {
        ability.Use();
        battle.Run(0.6f);
    }
    EXPECT_FALSE(ability.IsOver());
    battle.Run(0.6f);
    EXPECT_TRUE(ability.IsOver());
}

TEST(SkillTriggers, MayChangeWithTheLevel) {
    const auto uses = [](int level) {
        Battle battle({Hero("Tomee").At(2, 2).Level(level).Idle()}, {Dummy().At(2, 3)});
        int count = 0;
        for (const std::shared_ptr<Skill>& skill : battle.Mine()->skillController->AllSkills)
            skill->OnUseSkill.Add([&](const auto&) { ++count; });
        battle.Run(30);
        return count;
    };
    EXPECT_GT(uses(130), uses(20));
}

}  // namespace
}  // namespace talvenor
