#include <gtest/gtest.h>

#include "battle/skills/DataSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/skills/SkillManager.h"
#include "battle/units/BaseController.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(Faegon, AnswersABlowOnceHeHasRested) {
    Battle battle({Hero("Faegon").Idle().At(2, 2).Level(130)}, {Dummy().At(2, 4).Level(130)});
    battle.Mine()->Controller().SetTarget(battle.Enemy());
    const auto answers = [&](float seconds) {
        battle.Run(seconds);
        const float before = Lost(battle.Enemy());
        battle.Mine()->OnTakeSkillDamage({.amount = 1, .type = DamageType::Pure, .attacker = battle.Enemy()});
        battle.Run(0.5f);
        return Lost(battle.Enemy()) > before;
    };
    EXPECT_FALSE(answers(3));
    EXPECT_TRUE(answers(1));
    EXPECT_FALSE(answers(2));
    EXPECT_TRUE(answers(2));
}

TEST(StasisBomb, FiresAtItsSecondsOfTheCountdownOnceTheUnitIsFree) {
    Battle battle({Dummy()}, {Dummy()});
    std::vector<int> seconds;
    const Ref<DataSkill> record = Written<DataSkill>(
        R"({"$type": "DataSkill", "type": "Active", "AbilityName": "SwiftAbility1",
            "Triggers": [{"$type": "StasisbombTrigger", "TimerTrigger": [30, 88, 85, 87]}],
            "perform": {"TotalTime": 1.5, "interval": 1}})");
    battle.Mine()->ResetCCData();
    const auto skill =
        KSkill::SkillManager::Instance().InitSkill(*battle.Mine()->skillController, *record, 1);
    skill->OnUseSkill.Add(battle.Mine(), [&](const auto&) { seconds.push_back(battle.Game().intCountdown); });
    battle.Run(80);
    EXPECT_EQ(seconds, (std::vector<int>{88, 87, 85, 30}));
}

}  // namespace
}  // namespace talvenor
