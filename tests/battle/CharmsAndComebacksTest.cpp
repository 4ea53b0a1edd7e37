#include <gtest/gtest.h>

#include "battle/actions/Resurrection.h"
#include "battle/board/ChessBoardHexagon.h"
#include "engine/core/Pooled.h"
#include "spare/skills/LastingActions.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

TEST(AllureAction, CharmsWhomItsCasterHits) {
    Battle battle({Dummy().At(2, 2).Level(100)}, {Dummy().At(2, 3).Level(100), Dummy().At(3, 3).Level(100)});
    const Battle::Unit &charmer = battle.Mine(), &man = battle.Enemy(0), &woman = battle.Enemy(1);
    man->Gender = EGender::Male, woman->Gender = EGender::Female;
    const TriedAbility allure(charmer, kSelf,
                              R"({"$type": "AllureAction", "IsDecreaseDamagedFromAnother": true,
        "MagicResist": {"TotalTime": 2, "flatValue": -8}, "PercentDecreaseDamaged": 0.25, "PercentAffected": 2,
        "GenderAffect": "Male"})",
                              99);
    const auto hurt = [&](const Battle::Unit& attacker) {
        charmer->SetCurrentHp(1000);
        charmer->OnTakeSkillDamage({.amount = 100, .type = DamageType::Pure, .attacker = attacker});
        return 1000 - charmer->CurrentHp();
    };
    for (int use = 0; use < 2; ++use) {
        allure.Use();
        battle.Run(0.1f);
        const float resists = man->MagicResist(), hers = woman->MagicResist();
        for (int time = 0; time < 2; ++time) {
            EXPECT_EQ(hurt(man), 100);
            Strike(charmer, man), Strike(charmer, woman);
            battle.Run(1.5f);
            Strike(charmer, man);  // restarts his charm, which lasts twice as long
            EXPECT_EQ(resists - man->MagicResist(), 16);
            EXPECT_EQ(hers - woman->MagicResist(), 8);
            EXPECT_EQ(hurt(man), 50);
            EXPECT_EQ(hurt(woman), 75);
            battle.Run(3.9f);
            EXPECT_EQ(hurt(man), 50);
            EXPECT_EQ(hurt(woman), 100);
            battle.Run(0.2f);
            EXPECT_EQ(man->MagicResist(), resists);
        }
        allure.End();
        Strike(charmer, man);
        EXPECT_EQ(man->MagicResist(), resists);
    }
    allure.Use();
    battle.Run(0.1f);
    man->Give(Stat::DebuffResistance, MakePooled<BuffConst_>(1.0f, 0.0f, 101.0f), man);
    Strike(charmer, man);
    EXPECT_EQ(hurt(man), 100);  // he has resisted the charm, but can be charmed later
    battle.Run(1.1f);
    Strike(charmer, man);
    EXPECT_EQ(hurt(man), 50);
}

TEST(ProximityAllied, IsStrongerInCompany) {
    Battle battle({Dummy().At(2, 2), Dummy().At(2, 1)}, {Dummy().At(2, 5)});
    AbilityController& ability = AbilityManager::Instance().AddExtraAbility(
        battle.Mine(),
        Written<BaseAbility>(R"({"$type": "ProximityAllied", "AmountAvailable": 1, "Duration": 2,
            "Interval": 0.2, "PercentAttackIncrease": 20,
            "Finder": {"$type": "AOETerm", "Range": 1, "relationShip": "Teamate"}})"));
    const float alone = battle.Mine()->AttackDamage();
    const auto share = [&](float seconds) {
        battle.Run(seconds);
        return battle.Mine()->AttackDamage() / alone;
    };
    for (int use = 0; use < 2; ++use) {
        ability.StartAbility();
        EXPECT_NEAR(share(0.3f), 1.2f, 0.01f);
        const Vector2Int home = battle.Mine(1)->GridPoint();
        battle.Game().chessBoard->ReleasePiece(home);
        battle.Game().chessBoard->SetPiece(&battle.Mine(1)->Owner(), {0, 0});
        battle.Mine(1)->SetPosition(BoardGeometryHexagon::KPointFromGrid({0, 0}));
        EXPECT_NEAR(share(0.3f), 1, 0.01f);
        battle.Game().chessBoard->ReleasePiece({0, 0});
        battle.Game().chessBoard->SetPiece(&battle.Mine(1)->Owner(), home);
        battle.Mine(1)->SetPosition(BoardGeometryHexagon::KPointFromGrid(home));
        EXPECT_NEAR(share(0.3f), 1.2f, 0.01f);
        EXPECT_NEAR(share(2), 1, 0.01f);
    }
}

TEST(DeathDefied, HidesAUnitAtEveryUse) {
    Battle battle({Dummy()}, {Dummy()});
    const TriedAbility defy(battle.Mine(), kSelf, R"({"$type": "DeathDefied", "timeExists": 1})");
    for (int use = 0; use < 2; ++use) {
        defy.Use();
        battle.Run(0.9f);
        EXPECT_TRUE(battle.Mine()->IsGhosted() && battle.Mine()->IsCantBeChosen());
        EXPECT_FALSE(defy.IsOver());
        battle.Run(0.3f);
        EXPECT_FALSE(battle.Mine()->IsGhosted() || battle.Mine()->IsCantBeChosen());
        EXPECT_TRUE(defy.IsOver());
    }
}

TEST(Comeback, ARevivedUnitTakesACellAndFights) {
    Battle battle({Hero("Ares").At(2, 2).Level(100), Dummy().At(0, 0)}, {Dummy().At(2, 3).Level(200)});
    const Battle::Unit& unit = battle.Mine();
    battle.Run(1);
    unit->SetCurrentHp(0);
    battle.Run(6);
    EXPECT_FALSE(unit->Owner().IsActive());  // the body has sunk into the ground
    KExecuteUnit::OnResurrect(battle.Mine(1), unit, {3, 2}, 300);
    EXPECT_TRUE(unit->IsAlive());
    EXPECT_EQ(unit->CurrentHp(), 300);
    EXPECT_EQ(unit->GridPoint(), Vector2Int(3, 2));
    EXPECT_TRUE(battle.Game().chessBoard->IsPieceOnGridPoint({3, 2}));
    const float before = battle.Enemy()->CurrentHp();
    battle.Run(5);
    EXPECT_LT(battle.Enemy()->CurrentHp(), before);
    EXPECT_NEAR(unit->Position().y, 0, 0.1f);
    EXPECT_EQ(battle.errors, "");
}

TEST(Comeback, DoesNotWalkOnToWhereItWentWhenItFell) {
    Battle battle({Hero("Ares").At(0, 0), Dummy().At(4, 0)}, {Dummy().At(2, 6)});
    const Battle::Unit& unit = battle.Mine();
    battle.Run(0.5f);
    unit->ImDead();
    battle.Run(1);
    KExecuteUnit::OnResurrect(battle.Mine(1), unit, {4, 2}, 300);
    unit->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    battle.Run(0.1f);
    EXPECT_EQ(unit->Position(), BoardGeometryHexagon::KPointFromGrid({4, 2}));
}

TEST(Comeback, ARevivalUsesUpOneResurrection) {
    Battle battle({Dummy(), Dummy()}, {Dummy()});
    const TriedAbility promise(battle.Mine(1), kSelf, R"({"$type": "Resurrection", "TimeToResurrection": 0.5,
        "HpPercentWhenResurrected": 0.5, "ActWhenResurrected": [{"$type": "BuffHardCC", "HardProperties":
            [{"PropertiesName": "Immune", "valueModify": {"TotalTime": 1}}]}]})",
                               99);
    promise.Use();
    battle.Run(0.1f);
    const Ref<KSkill::Action> kill = Written<KSkill::Action>(R"({"$type": "KillAction"})");
    const Battle::Unit& unit = battle.Mine(1);
    kill->Act(battle.Enemy(), {unit}, {});
    battle.Run(0.25f);
    EXPECT_TRUE(unit->IsResurrectting());
    EXPECT_NEAR(unit->CurrentHpPercent(), 25, 3);
    battle.Run(0.35f);
    EXPECT_FALSE(unit->IsResurrectting());
    EXPECT_TRUE(unit->IsImmuned());
    EXPECT_NEAR(unit->CurrentHpPercent(), 50, 3);
    int deaths = 0;
    unit->OnRealDead.Add([&](const Ref<ICharacter>&) { ++deaths; });
    for (int i = 0; i < 2; ++i) kill->Act(battle.Enemy(), {unit}, {});
    EXPECT_FALSE(unit->IsAlive());
    EXPECT_EQ(deaths, 1);
}

}  // namespace
}  // namespace talvenor
