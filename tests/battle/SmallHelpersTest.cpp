#include <gtest/gtest.h>

#include <cmath>

#include "battle/Death.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/EffectFollow.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DataSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "engine/scene/SceneObject.h"
#include "spare/AnimationHelpers.h"
#include "spare/DataLocalzie.h"
#include "spare/EventTriggerHelper.h"
#include "spare/ForeseenDamage.h"
#include "spare/skills/Comparers.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

// Helpers that skills can use, although none does at present.

TEST(SmallHelpers, ForeseeHits) {
    Battle battle({Dummy().At(2, 2)}, {Rock().At(2, 3)});
    const auto& victim = battle.Enemy();
    for (const DamageType type : {DamageType::Physical, DamageType::Magical, DamageType::Pure}) {
        const int foreseen = PrevCalculateIgnoreAllBuff(*victim, 1000, type);
        EXPECT_GT(foreseen, 0);
        EXPECT_EQ(victim->OnTakeSkillDamage({.amount = 1000, .type = type}).Damaged,
                  static_cast<float>(foreseen));
    }
    const float plain = CalculateDamaged(battle.Mine(), false).dmgDealt;
    EXPECT_EQ(plain, std::floor(battle.Mine()->AttackDamage()));
    EXPECT_GE(CalculateDamaged(battle.Mine(), true).dmgDealt, 2 * plain);
}

TEST(SmallHelpers, SearchAndSort) {
    Battle battle({Dummy().At(2, 2)}, {Dummy().At(2, 3), Dummy().At(3, 3)});
    Characters found;
    FinderCharacter::FindAOECharacter(0, battle.Mine()->Position(), {battle.Enemy(1), battle.Mine()}, 7,
                                      RelationShip::Enemies, found);
    EXPECT_EQ(found, Characters{battle.Enemy(1)});

    const ChessBoardHexagon& board = *battle.Game().chessBoard;
    const IAssasinCompare isBefore{{0, 0}};
    const ChessPiece* own = &board.GetPiece({1, 0});
    const ChessPiece* far = &board.GetPiece({0, 5});
    const ChessPiece* taken = &board.GetPiece({3, 3});
    EXPECT_TRUE(isBefore(far, own) && !isBefore(own, far) && isBefore(taken, far));

    CountDown left{{{battle.Mine(), 0.5f}, {battle.Enemy(), 2}}};
    left.Update(1);
    ASSERT_EQ(left.entries.size(), 1u);
    EXPECT_EQ(left.entries[0]._cooldown, 1);
}

TEST(SmallHelpers, TryASkillAtOnce) {
    Battle battle({Hero("Odin").At(2, 2).Idle()}, {Rock().At(2, 3)});
    SkillController& skills = *battle.Mine()->skillController;
    const float before = battle.Enemy()->CurrentHp();
    skills.forTest = AbilityManager::Instance().Get("[DataSkill]OdinUltimate");
    skills.LevelForTest = 2;
    skills.UseSkillForTest();
    EXPECT_EQ(skills.CurrentSkill->AbilityName, "OdinUltimate_Lv2");
    battle.Run(5);
    EXPECT_LT(battle.Enemy()->CurrentHp(), before);
}

TEST(SmallHelpers, TieObjectsTogether) {
    Battle battle({Dummy()}, {Dummy()});
    const Ref<SceneObject> target = SceneObject::Create("Target"), object = SceneObject::Create("Object");
    target->Add<AnimEventTrigger>();
    object->Add<OnEnableTriggerHelper>([&](OnEnableTriggerHelper& helper) {
        helper.target = target;
        helper.nameFunction = "DeactiveGameObject";
    });
    EXPECT_FALSE(target->IsActive());

    FollowTarget& follow = object->Add<FollowTarget>();
    follow.offsetPos = {0, 1, 0};
    object->transform.SetPosition({9, 9, 9});
    follow.OnLateFrame();
    EXPECT_EQ(object->transform.Position(), Vector3(9, 9, 9));
    follow.target = target;
    follow.OnLateFrame();
    EXPECT_EQ(object->transform.Position(), target->transform.Position() + Vector3(0, 1, 0));

    DataSkillLocalize texts;
    texts.AllDataSkill = {DataLocalzie("OdinUltimate", 1), DataLocalzie("OdinAbility1", 2)};
    EXPECT_EQ(texts.FindDataLocalize("odinability"), &texts.AllDataSkill[1]);
    EXPECT_EQ(texts.FindDataLocalize("Zak"), nullptr);
}

}  // namespace
}  // namespace talvenor
