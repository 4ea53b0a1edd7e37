#include <gtest/gtest.h>

#include "heroes/signatures/SignatureManager.h"
#include "model/config/ConfigSignatureItem.h"
#include "support/Blows.h"

// Signatures that react to the ultimates of their heroes.

namespace talvenor {
namespace {

using Unit = Battle::Unit;

TEST(UltimateSignatures, OfKaiserHealHimWhenHisChallengerFalls) {
    for (const bool isTooLate : {false, true}) {
        Battle battle({Hero("Kaiser").At(3, 3).Level(130).Fury(100).Signature(0)},
                      {Rock().At(3, 4), Rock().At(0, 6)});
        const Unit& kaiser = battle.Mine();
        kaiser->DoDisarm(std::make_shared<CCValueTimer>(99.0f), kaiser);
        Wound(kaiser, 0.8f);
        ASSERT_TRUE(
            Happens(battle, 3, [&] { return battle.Enemy()->IsTaunted() || battle.Enemy(1)->IsTaunted(); }));
        const Unit& challenger = battle.Enemy(battle.Enemy()->IsTaunted() ? 0 : 1);
        if (isTooLate) battle.Run(6);
        const float before = kaiser->CurrentHpPercent();
        Wound(challenger, 1);
        EXPECT_NEAR(kaiser->CurrentHpPercent() - before, isTooLate ? 0 : 35, 1);
    }
}

TEST(UltimateSignatures, OfPharmacistHealAndToughenHim) {
    Battle battle({Hero("Pharmacist").At(3, 3).Level(130).Signature(10)},
                  {Dummy().At(0, 6), Dummy().At(1, 6), Rock().At(5, 6)});
    const Unit& pharmacist = battle.Mine();
    Wound(pharmacist, 0.6f);
    Wound(battle.Enemy(1), 1);
    const float before = pharmacist->CurrentHpPercent();
    EXPECT_EQ(pharmacist->PercentDecreaseDamge(), 0);
    pharmacist->SetFury(100);
    battle.Run(0.1f);
    EXPECT_GT(pharmacist->CurrentHpPercent(), before + 12);
    battle.Run(1);
    Wound(battle.Enemy(), 1);
    EXPECT_NEAR(pharmacist->PercentDecreaseDamge(), 20, 0.1f);
    battle.Run(9);
    EXPECT_EQ(pharmacist->PercentDecreaseDamge(), 0);
}

TEST(UltimateSignatures, OfQQTroxGrowWithThreeUses) {
    Battle battle({Hero("QQTrox").At(3, 3).Level(130).Signature(0)}, {Rock().At(3, 4)});
    const Unit& trox = battle.Mine();
    const float strength = trox->AttackDamage();
    for (const float times : {1.1f, 1.2f, 1.3f, 1.3f}) {
        trox->SetFury(100);
        EXPECT_TRUE(Happens(battle, 1, [&] { return trox->IsImmuned() || times == 1.3f; }));
        EXPECT_NEAR(trox->AttackDamage(), strength * times, 1);
        for (int step = 0; step < 40; ++step) {
            battle.Run(0.1f);
            trox->SetFury(0);
        }
    }
    EXPECT_EQ(battle.errors, "");
}

TEST(UltimateSignatures, OfDorividaSpareHimAndStrikeBack) {
    Battle battle({Hero("Dorivida").At(3, 3).Level(130).Signature(10)}, {Rock().At(3, 6)});
    const Unit &dorivida = battle.Mine(), &enemy = battle.Enemy();
    dorivida->DoDisarm(std::make_shared<CCValueTimer>(99.0f), dorivida);
    const float armour = enemy->Defense();
    dorivida->SetFury(100);
    battle.Run(2);
    EXPECT_LT(enemy->Defense(), armour) << "the blow wears it down";
    const float before = Lost(dorivida), theirs = Lost(enemy);
    dorivida->OnTakeSkillDamage({.amount = 1000, .type = DamageType::Pure, .attacker = enemy});
    EXPECT_NEAR(Lost(dorivida) - before, 800, 1);
    EXPECT_GT(Lost(enemy), theirs);
    battle.Run(4);
    const float later = Lost(dorivida), unmoved = Lost(enemy);
    dorivida->OnTakeSkillDamage({.amount = 1000, .type = DamageType::Pure, .attacker = enemy});
    EXPECT_NEAR(Lost(dorivida) - later, 1000, 1);
    EXPECT_EQ(Lost(enemy), unmoved);
}

TEST(UltimateSignatures, OfSethSendOthersRunning) {
    for (const int level : {0, 30}) {
        Battle battle({Hero("Seth").At(3, 2).Level(130).Signature(level)},
                      {Dummy().At(3, 6).Level(130), Rock().At(3, 3)});
        const Unit &seth = battle.Mine(), &near = battle.Enemy(1);
        seth->DoDisarm(std::make_shared<CCValueTimer>(99.0f), seth);
        Wound(seth, 0.5f);
        Wound(battle.Enemy(), 0.9f);
        const float hurt = Lost(seth);
        seth->SetFury(100);
        EXPECT_EQ(Happens(battle, 2.5f, [&] { return near->IsTerrify(); }), level == 30);
        EXPECT_TRUE(battle.Enemy()->IsDied());
        EXPECT_LT(Lost(seth), hurt) << "the hook drains life";
        battle.Run(2.5f);
        EXPECT_FALSE(near->IsTerrify());
        EXPECT_EQ(near->GridPoint() == Vector2Int(3, 3), level == 0);
        EXPECT_EQ(battle.errors, "");
    }
}

TEST(UltimateSignatures, OfDorideziBiteWhomHisFrostHasFrozen) {
    Battle battle({Hero("Doridezi").Idle().At(3, 3).Level(130).Signature(10)}, {Rock().At(3, 4)});
    const Unit &doridezi = battle.Mine(), &enemy = battle.Enemy();
    const auto blow = [&] {
        const float before = Lost(enemy);
        Strike(doridezi, enemy);
        return Lost(enemy) - before;
    };
    float usual = 0;
    while (!enemy->IsStunned()) usual = std::max(usual, blow());
    EXPECT_GT(blow(), usual + doridezi->AttackDamage() * 0.5f);
    EXPECT_LE(blow(), usual * 2);
    battle.Run(7);
    for (int i = 0; i < 30 && !enemy->IsStunned(); ++i) Strike(enemy, doridezi);
    EXPECT_TRUE(enemy->IsStunned()) << "whoever strikes him gets frost";
}

TEST(UltimateSignatures, OfDorideziCostHimSpeedUntilHeIsCleansed) {
    Battle battle({Hero("Doridezi").Idle().Level(130).Signature(0)}, {Rock()});
    battle.Run(0.1f);
    const Unit& doridezi = battle.Mine();
    EXPECT_LT(doridezi->AttackSpeed(), doridezi->OriginAttackSpeed);
    doridezi->RemoveNegativeEffect();
    EXPECT_EQ(doridezi->AttackSpeed(), doridezi->OriginAttackSpeed);
}

TEST(UltimateSignatures, OfDorideziBringHisFirstBlizzardSoonerThoughHeStrikesSlowly) {
    const auto tenthsUntilBlizzard = [](bool hasItem) {
        Battle battle({Hero("Doridezi").At(3, 3).Level(130)}, {Rock().At(3, 6)});
        battle.Mine()->tier = ConfigSignatureItem::kActivationTier;
        if (hasItem) SignatureManager::Instance().Set(battle.Mine(), 0);
        const float usual = battle.Enemy()->MovementSpeed();
        int tenths = 0;
        while (battle.Enemy()->MovementSpeed() == usual && tenths < 600) battle.Run(0.1f), ++tenths;
        return tenths;
    };
    EXPECT_LT(tenthsUntilBlizzard(true), tenthsUntilBlizzard(false));
}

TEST(UltimateSignatures, OfDorideziOpenTheBattleWithABlizzard) {
    Battle battle({Hero("Doridezi").At(3, 3).Level(130).Signature(30)}, {Rock().At(3, 6)});
    battle.Run(2);
    const float slowed = battle.Enemy()->MovementSpeed();  // the next battle ends this one
    EXPECT_LT(slowed, Battle({Dummy()}, {Rock()}).Enemy()->MovementSpeed());
}

TEST(UltimateSignatures, OfSuccubusFeedOnEveryLoss) {
    Battle battle({Hero("Succubus").At(3, 3).Level(130).Signature(30), Rock().At(3, 2)},
                  {Rock().At(3, 4), Rock().At(0, 6)});
    const Unit &succubus = battle.Mine(), &enemy = battle.Enemy();
    succubus->DoDisarm(std::make_shared<CCValueTimer>(99.0f), succubus);
    Wound(succubus, 0.5f);
    const float hurt = Lost(succubus);
    battle.Mine(1)->OnTakeSkillDamage({.amount = 10000, .type = DamageType::Pure});
    battle.Run(1);
    EXPECT_NEAR(hurt - Lost(succubus), 1500, 2);
    EXPECT_EQ(succubus->Fury(), 0);
    Wound(battle.Mine(1), 0.8f);
    battle.Run(1);
    EXPECT_EQ(Lost(succubus), 0);
    EXPECT_NEAR(succubus->Fury(), 10, 1) << "what was too much";
    succubus->SetFury(100);
    ASSERT_TRUE(Happens(battle, 2, [&] { return enemy->IsMesmerized(); }));
    battle.Run(1);
    for (const size_t charmed : {0, 1}) EXPECT_GT(Lost(battle.Enemy(charmed)), 40000) << "both waste away";
    battle.Run(3);
    const float lost = Lost(enemy);
    EXPECT_LT(lost, 100000) << "four times in two seconds";
    battle.Run(1);
    EXPECT_LE(Lost(enemy), lost);
}

TEST(UltimateSignatures, OfRafikiHealInHisCircle) {
    Battle battle({Hero("Rafiki").At(3, 3).Level(130).Signature(0), Rock().At(3, 4), Rock().At(0, 0)},
                  {Rock().At(3, 5)});
    const Unit &rafiki = battle.Mine(), &inside = battle.Mine(1);
    for (const size_t ally : {1, 2}) Wound(battle.Mine(ally), 0.5f);
    battle.Run(1);
    const float hurt = Lost(inside);
    rafiki->SetFury(100);
    battle.Run(4);
    const float healed = (hurt - Lost(inside)) / static_cast<float>(rafiki->MaxHP());
    EXPECT_TRUE(healed > 0.04f && healed < 0.1f) << healed << ", but he heals 2% each second";
    EXPECT_NEAR(Lost(battle.Mine(2)), 500000, 100);
}

TEST(UltimateSignatures, OfRafikiOpenTheBattleWithACircleInTheMiddle) {
    Battle battle({Hero("Rafiki").Idle().At(5, 0).Level(130).Signature(30), Rock().At(3, 4), Rock().At(0, 6)},
                  {Rock().At(0, 5)});
    for (const size_t ally : {1, 2}) Wound(battle.Mine(ally), 0.5f);
    const float hurt = Lost(battle.Mine(1));
    battle.Run(3);
    EXPECT_GT(hurt - Lost(battle.Mine(1)), 0.03f * static_cast<float>(battle.Mine()->MaxHP()));
    EXPECT_NEAR(Lost(battle.Mine(2)), 500000, 100);
}

TEST(UltimateSignatures, OfRafikiMayPutAnEnemyIntoTwoCircles) {
    Battle battle({Hero("Rafiki").At(3, 1).Level(130).Fury(100).Signature(30)}, {Rock().At(3, 4)});
    const Unit& enemy = battle.Enemy();
    const float usual = battle.Mine()->PercentManaRecover();
    EXPECT_TRUE(Happens(battle, 3, [&] { return enemy->PercentManaRecover() < usual - 100; }));
    battle.Mine()->DoSilent(std::make_shared<CCValueTimer>(99.0f), enemy);
    battle.Run(15);
    EXPECT_EQ(enemy->PercentManaRecover(), usual);
}

TEST(UltimateSignatures, OfRagnukBlessAndCurseAtRandom) {
    Battle battle({Hero("Ragnuk").Idle().At(3, 3).Level(130).Signature(0), Rock().At(0, 0)},
                  {Rock().At(0, 6)});
    const Unit &ally = battle.Mine(1), &enemy = battle.Enemy();
    const float usual = ally->PercentDamageDeal();
    EXPECT_TRUE(Happens(battle, 40, [&] { return ally->PercentDamageDeal() > usual; }));
    EXPECT_TRUE(Happens(battle, 40, [&] { return enemy->PercentDamageDeal() < usual; }));
    EXPECT_GE(ally->PercentDamageDeal(), usual);
}

TEST(UltimateSignatures, OfTidusSplashTheOthers) {
    Battle battle({Hero("Tidus").Idle().At(3, 3).Level(130).Signature(10)},
                  {Rock().At(3, 4), Rock().At(3, 5), Rock().At(0, 6)});
    const float usual = battle.Enemy(1)->PercentDamageDeal();
    for (int blow = 0; blow < 30; ++blow) Strike(battle.Mine(), battle.Enemy());
    EXPECT_GT(Lost(battle.Enemy(1)), 0);
    EXPECT_LT(Lost(battle.Enemy(1)), Lost(battle.Enemy()) / 2);
    EXPECT_EQ(Lost(battle.Enemy(2)), 0);
    EXPECT_NEAR(battle.Enemy(1)->PercentDamageDeal(), usual - 15, 0.1f);
}

}  // namespace
}  // namespace talvenor
