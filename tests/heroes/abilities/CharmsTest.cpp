#include <gtest/gtest.h>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/SkillController.h"
#include "heroes/abilities/Gumiho.h"
#include "heroes/abilities/Succubus.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(Gumiho, BewitchesTheNearestOrWhomOthersChoose) {
    for (const bool isAimed : {false, true}) {
        Battle battle({Hero("Gumiho").At(2, 2).Level(130)},
                      {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130), Dummy().At(1, 4).Level(130),
                       Dummy().At(2, 6).Level(130)});
        const Battle::Unit& gumiho = battle.Mine();
        const auto ultimate =
            std::dynamic_pointer_cast<GumihoUltimate>(gumiho->skillController->FindUltimateSkill());
        ASSERT_TRUE(ultimate);
        gumiho->DoDisarm(std::make_shared<CCValueTimer>(99.0f), gumiho);
        gumiho->SetFury(60);
        if (isAimed) {
            ultimate->TargetFounded = battle.Enemy(3);
            ultimate->FuncMana_ = [](GumihoUltimate& skill) { return skill.owner->Fury(); };
        }
        ultimate->RequestUseSkill();
        battle.Run(1.3f);
        for (size_t i = 0; i < 4; ++i) EXPECT_EQ(battle.Enemy(i)->IsMesmerized(), isAimed == (i == 3)) << i;
        EXPECT_EQ(gumiho->Fury() >= 60, isAimed);
    }
}

TEST(Succubus, GainsNoFuryWhileSheCharms) {
    Battle battle({Hero("Succubus").At(2, 2).Fury(100)}, {Dummy().At(2, 4)});
    battle.Run(0.7f);
    EXPECT_TRUE(battle.Mine()->PrevExecuteManaChange);
    EXPECT_EQ(battle.Mine()->PrevExecuteManaChange(9), 0);
    battle.Run(1);
    EXPECT_FALSE(battle.Mine()->PrevExecuteManaChange);
}

TEST(Succubus, GainsFuryAgainWhenABattleHasCutHerCharmsShort) {
    Battle battle({Hero("Succubus").Level(130).Fury(100)}, {Rock()});
    const Ref<BaseCharacter> succubus = battle.Mine();
    battle.Run(0.5f);
    ASSERT_TRUE(succubus->SkillController_()->IsExecute());
    AbilityManager::Instance().ClearAll();
    battle.Run(0.1f);
    succubus->SetFury(0);
    succubus->OnManaReceiveWhenNormalAttackCompleted(false, 1);
    EXPECT_EQ(succubus->Fury(), 10);
}

TEST(Succubus, HasSoulsThatBringWhatTheyWereGiven) {
    Battle battle({Dummy().At(2, 2)}, {Dummy().At(2, 4), Dummy().At(3, 5)});
    auto& souls = battle.Make<KSkill::SuccubusSoulProjectileAction>();
    std::vector<float> back;
    souls.OnSoulBack.Add(battle.Mine(), [&](const Ref<ICharacter>&, const Characters&, KSkill::Projectile&,
                                            float data) { back.push_back(data); });
    souls.ActWithData(battle.Mine(), {battle.Enemy()}, 1, {});
    souls.ActWithData(battle.Mine(), {battle.Enemy(1)}, 2, {});
    souls.ActWithData(battle.Mine(), {battle.Enemy()}, 3, {});
    for (int step = 0; step < 180; ++step) souls.DoUpdate(battle.Mine(), {}, 1.0f / 60, {});
    EXPECT_EQ(back, (std::vector<float>{1, 3, 2}));
}

}  // namespace
}  // namespace talvenor
