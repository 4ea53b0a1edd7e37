#include <gtest/gtest.h>

#include "battle/actions/Resurrection.h"
#include "battle/board/ChessManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/AIController.h"
#include "heroes/signatures/BaseSignature.h"
#include "heroes/signatures/SignatureManager.h"
#include "model/config/ConfigSignatureItem.h"
#include "model/config/GameConfigManager.h"
#include "spare/skills/HeroActions.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using Unit = Battle::Unit;

size_t Running() { return SignatureManager::Instance().listSignatureAfterStart.size(); }

TEST(Signatures, AreThoseOfTheItemsLevel) {
    Battle battle({Hero("Ares").Signature(9)}, {Hero("Ares").Signature(45), Dummy()});
    EXPECT_EQ(Running(), 3u) << "one at the first step, two from the third on, none without an item";
    Unit ares = battle.Mine();
    ares->tier = 3;
    SignatureManager::Instance().Set(ares, 30);
    EXPECT_EQ(Running(), 3u) << "the hero's tier is too low";
    battle.Game().ChangeGamePhase(GamePhase::END, BattleResult::WIN);
    EXPECT_EQ(Running(), 0u);
    EXPECT_EQ(battle.errors, "");
}

TEST(Signatures, TakeBackWhatTheyGaveWhenTheBattleIsCleared) {
    Battle battle(
        {Hero("Ares").Idle().At(3, 4).Signature(20), Dummy().At(3, 3), Dummy().At(2, 3), Dummy().At(4, 3)},
        {Dummy().At(0, 6)});
    const float speed = battle.Mine(1)->AttackSpeed();
    battle.Run(1);
    EXPECT_GT(battle.Mine(1)->AttackSpeed(), speed);
    EXPECT_TRUE(battle.Mine()->IsImmuned());
    AbilityManager::Instance().ClearAll();
    battle.Run(0.1f);
    EXPECT_FLOAT_EQ(battle.Mine(1)->AttackSpeed(), speed);
    EXPECT_FALSE(battle.Mine()->IsImmuned());
}

/// Returns a hash of a battle in which a hero with a signature item falls, comes back and fights on.
uint64_t Course(const std::string& hero) {
    Battle battle(
        {Hero(hero).Level(100).Fury(100).Signature(30), Hero("Ares").Level(60), Hero("Lynn").Level(60)},
        {Hero(hero).Level(100).Signature(30), Hero("Kha").Level(130), Hero("Tolan").Level(130)});
    Unit unit = battle.Mine();
    battle.Run(3);
    const Vector2Int cell = unit->GridPoint();
    unit->OnTakeSkillDamage({.amount = 1e6f, .type = DamageType::Pure, .attacker = battle.Enemy()});
    battle.Run(2);
    if (unit->IsDied() && !battle.Game().isEndGame)
        KExecuteUnit::OnResurrect(unit, unit, cell, static_cast<float>(unit->MaxHP()));
    battle.Run(25);
    EXPECT_EQ(battle.errors, "") << hero;
    return battle.Trace();
}

TEST(Signatures, OfEveryHeroLastThroughDeathAndLeaveNothingForTheNextBattle) {
    Battle loadsTheTables({Dummy()}, {Dummy()});
    for (const auto* record : GameConfigManager::configSignatureAbility->Records())
        EXPECT_EQ(Course(record->name), Course(record->name)) << record->name;
}

TEST(Signatures, OfAresNeedAlliesBehindHim) {
    Battle battle({Hero("Ares").Idle().At(3, 3).Signature(0), Dummy().At(3, 1), Dummy().At(3, 6)},
                  {Dummy().At(0, 6)});
    const Unit& behind = battle.Mine(1);
    const float speed = behind->AttackSpeed();
    battle.Run(0.5f);
    EXPECT_GT(behind->AttackSpeed(), speed);
    EXPECT_FLOAT_EQ(battle.Mine(2)->AttackSpeed(), speed);
    EXPECT_FALSE(battle.Mine()->IsImmuned());
    battle.Mine()->OnTakeSkillDamage({.amount = 1e6f, .type = DamageType::Pure});
    battle.Run(0.5f);
    EXPECT_FLOAT_EQ(behind->AttackSpeed(), speed) << "he is dead";
}

TEST(Signatures, OfMedusaFeedOnACrowdAndGuideHerAllies) {
    Battle battle({Hero("Medusa").Idle().At(3, 3).Signature(10), Dummy().At(3, 2)},
                  {Dummy().At(3, 4), Dummy().At(0, 6)});
    const float attack = battle.Mine()->AttackDamage();
    battle.Run(1);
    EXPECT_NEAR(battle.Mine()->AttackDamage(), attack * 1.3f, 1) << "two others are near";
    EXPECT_FLOAT_EQ(SetOut(battle.Mine(1), battle.Enemy())->PercentIgnoreDodge, 0.5f);
    battle.Mine()->OnTakeSkillDamage({.amount = 1e6f, .type = DamageType::Pure});
    battle.Run(1);
    EXPECT_FLOAT_EQ(SetOut(battle.Mine(1), battle.Enemy())->PercentIgnoreDodge, 0);
}

TEST(Signatures, GrowWithWhatTheirHeroesDo) {
    Battle battle({Hero("Lorki").Idle().Signature(30), Hero("Ruvina").Idle().Signature(0),
                   Hero("Atharina").Idle().Signature(0)},
                  {Dummy().Level(130), Dummy()});
    const Unit &lorki = battle.Mine(0), &ruvina = battle.Mine(1), &atharina = battle.Mine(2);
    const float lorkis = lorki->AttackDamage(), ruvinas = ruvina->AttackDamage(),
                defense = atharina->Defense();
    for (int blow = 0; blow < 12; ++blow) {
        battle.Enemy()->SetCurrentHp(1e4f);
        Strike(lorki, battle.Enemy());
    }
    battle.Enemy()->OnTakeSkillDamage({.amount = 1e5f, .type = DamageType::Pure, .attacker = ruvina});
    atharina->Give(Stat::AttackDamage, std::make_shared<BuffTimer_>(9.0f, 100.0f, 0.0f), atharina);
    battle.Run(0.5f);
    EXPECT_NEAR(lorki->AttackDamage(), lorkis * 1.4f, 1) << "ten blows count";
    EXPECT_GT(lorki->LifeLeech(), 0);
    EXPECT_NEAR(ruvina->AttackDamage(), ruvinas * 1.4f, 1) << "and no more";
    EXPECT_GT(atharina->Defense(), defense);
    battle.Run(1);
    EXPECT_GT(lorki->AttackDamage(), lorkis * 1.4f) << "he goes on growing at his peak";
}

TEST(Signatures, OfDingerLetHisGrenadesBounceOn) {
    const auto alone = [](int level) {
        Battle battle({Hero("Dinger").At(2, 1).Level(30).Signature(level)},
                      {Dummy().At(2, 4).Level(90).Signature(0)});
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Run(11);
        return Lost(battle.Enemy());
    };
    EXPECT_GT(alone(10), alone(0) * 1.3f) << "nobody else is there";
    const auto struck = [](int level) {
        Battle battle({Hero("Dinger").At(2, 1).Level(30).Signature(level)},
                      {Dummy().At(2, 4).Signature(0), Dummy().At(3, 4).Signature(0),
                       Dummy().At(2, 5).Signature(0), Dummy().At(3, 5).Signature(0)});
        battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
        battle.Run(11);
        int count = 0;
        for (int i = 0; i < 4; ++i) count += Lost(battle.Enemy(i)) > 0;
        return count;
    };
    EXPECT_EQ(struck(0), 2);
    EXPECT_GT(struck(10), 2);
}

TEST(Signatures, OfWukongCallHisOldSelfToHisUltimate) {
    Battle battle({Hero("Wukong").At(2, 3).Level(130).Signature(30)},
                  {Dummy().At(2, 4).Level(130).Signature(0)});
    const auto& units = battle.Game().heroesManager->listUnitOnBoard;
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    for (int scratch = 0; scratch < 11; ++scratch)  // too weak to trigger his shields
        battle.Mine()->OnTakeSkillDamage(
            {.amount = 0.05f * static_cast<float>(battle.Mine()->MaxHP()), .type = DamageType::Pure});
    battle.Run(1);
    ASSERT_EQ(units.size(), 3u);
    const Unit old = units.back()->Character();
    old->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    const int before = old->totalDealDamage;
    battle.Mine()->SetFury(100);
    battle.Run(4);
    EXPECT_GT(old->totalDealDamage, before);
    EXPECT_TRUE(old->IsAlive()) << "he stays";
    EXPECT_EQ(battle.errors, "");
}

TEST(Signatures, OfWukongCountWhatHisOtherSelfHasDone) {
    Battle battle({Hero("Wukong").At(2, 2).Level(130).Fury(100).Signature(30)},
                  {Dummy().At(2, 4).Level(130).Signature(0)});
    const auto& units = battle.Game().heroesManager->listUnitOnBoard;
    battle.Run(1.5f);
    ASSERT_EQ(units.size(), 3u);
    const Unit other = units.back()->Character();
    battle.Run(4);
    EXPECT_TRUE(other->IsDied()) << "it was only made for this ultimate";
    EXPECT_GT(other->totalDealDamage, 0);
    EXPECT_GT(battle.Mine()->totalDealDamage, other->totalDealDamage) << "his own as well";
    battle.Game().ChangeGamePhase(GamePhase::END, BattleResult::WIN);
    EXPECT_FALSE(other);
}

}  // namespace
}  // namespace talvenor
