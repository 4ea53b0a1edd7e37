#include <gtest/gtest.h>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/services/HealingSystem.h"
#include "battle/units/AIController.h"
#include "support/Blows.h"

// Signatures that react to blows, given or taken.

namespace talvenor {
namespace {

using Unit = Battle::Unit;

TEST(StrikingSignatures, OfSyllaBearShareHisStrengthWithTheWeakest) {
    Battle battle({Hero("SyllaBear").At(3, 3).Level(130).Signature(10), Dummy().At(1, 1).Level(100),
                   Dummy().At(5, 1).Level(130)},
                  {Rock().At(3, 4)});
    const Unit &bear = battle.Mine(), &weakest = battle.Mine(1), &next = battle.Mine(2);
    const int health = weakest->MaxHP(), nextHealth = next->MaxHP();
    const float speed = next->AttackSpeed();
    bear->SetFury(100);
    ASSERT_TRUE(Happens(battle, 2, [&] { return weakest->MaxHP() > health; }));
    EXPECT_EQ(next->MaxHP(), nextHealth);
    Wound(weakest, 0.5f);
    const float hurt = Lost(weakest);
    battle.Run(1);
    EXPECT_LT(Lost(weakest), hurt) << "his blows heal it";
    Wound(weakest, 1);
    EXPECT_EQ(weakest->MaxHP(), health);
    EXPECT_GT(next->MaxHP(), nextHealth);
    Wound(bear, 1);
    EXPECT_EQ(next->MaxHP(), nextHealth);
    EXPECT_FLOAT_EQ(next->AttackSpeed(), speed);
}

TEST(StrikingSignatures, OfViktorLetTheStormFindWhomTheTrapHasStruck) {
    Battle battle({Hero("Viktor").At(2, 1).Level(130).Signature(0)}, {Rock().At(2, 4)});
    const Unit &viktor = battle.Mine(), &enemy = battle.Enemy();
    viktor->DoDisarm(std::make_shared<CCValueTimer>(99.0f), viktor);
    const auto storm = [&] {
        const float before = Lost(enemy);
        viktor->SetFury(100);
        battle.Run(2.5f);
        return Lost(enemy) - before;
    };
    const float usual = storm();
    battle.Run(3);
    const float before = Lost(enemy);
    ASSERT_TRUE(Happens(battle, 15, [&] { return Lost(enemy) > before + 1000; })) << "the trap";
    battle.Run(2);
    EXPECT_GT(storm(), usual * 1.25f);
}

TEST(StrikingSignatures, OfVyFollowEachUltimateAndOneCurse) {
    Battle battle({Hero("Vy").Idle().Level(130).Signature(30)}, {Rock().At(3, 6)});
    const Unit& vy = battle.Mine();
    battle.Run(12.5f);  // it has to recharge after the curse that keeps Vy idle
    const auto stun = [&] {
        vy->DoStun(std::make_shared<CCValueTimer>(0.5f), battle.Enemy());
        return vy->IsStunned();
    };
    const float hp = Lost(vy);
    EXPECT_FALSE(stun()) << "the first one shatters";
    vy->OnTakeSkillDamage({.amount = 100, .type = DamageType::Pure});
    EXPECT_EQ(Lost(vy), hp) << "on the shield it brought";
    EXPECT_TRUE(stun());
    battle.Run(12.5f);
    EXPECT_FALSE(stun());

    vy->ResetCCData();
    vy->DoDisarm(std::make_shared<CCValueTimer>(999.0f), vy);
    const float strength = vy->AttackDamage();
    for (int use = 1; use <= 6; ++use) {
        vy->SetFury(100);
        battle.Run(4);
        EXPECT_NEAR(vy->AttackDamage(), strength * (1.15f + 0.04f * static_cast<float>(std::min(use, 5))), 2);
    }
    battle.Run(7);
    EXPECT_NEAR(vy->AttackDamage(), strength * 1.2f, 2) << "the second half stays";
    vy->RemovePositiveEffect();
    vy->SetFury(100);
    battle.Run(11);
    EXPECT_NEAR(vy->AttackDamage(), strength * 1.04f, 2) << "and begins anew when somebody takes it";
}

TEST(StrikingSignatures, OfTolanLeaveKnivesThatComeHome) {
    Battle battle({Hero("Tolan").At(3, 2).Idle().Level(130).Signature(20), Dummy().At(3, 6)},
                  {Rock().At(3, 3), Rock().At(3, 5)});
    const Unit &tolan = battle.Mine(), &far = battle.Enemy(1);
    for (int blow = 0; blow < 8; ++blow) Strike(tolan, battle.Enemy());
    battle.Run(1);
    const float out = Lost(far);
    EXPECT_GT(out, 0);
    battle.Run(1);
    EXPECT_LE(Lost(far), out) << "they wait";
    Wound(tolan, 0.5f);
    const float hurt = Lost(tolan);
    tolan->ResetCCData();
    tolan->DoDisarm(std::make_shared<CCValueTimer>(99.0f), tolan);
    tolan->SetFury(100);
    battle.Run(4);
    EXPECT_GT(Lost(far), out + 100);
    EXPECT_GT(hurt - Lost(tolan), tolan->AttackDamage() * 0.5f) << "two are caught";
    EXPECT_EQ(battle.errors, "");
}

TEST(StrikingSignatures, OfTurkServeEveryone) {
    Battle battle({Hero("Turk").At(3, 1).Level(130).Signature(0)},
                  {Rock().At(3, 5), Rock().At(2, 5), Rock().At(0, 6)});
    const Unit& turk = battle.Mine();
    const float speed = turk->AttackSpeed();
    EXPECT_TRUE(Happens(battle, 15, [&] { return turk->AttackSpeed() > speed * 1.15f; })) << "poison";
    turk->SetFury(100);
    battle.Run(4);
    for (const size_t enemy : {0, 1, 2}) battle.Enemy(enemy)->SetCurrentHp(1e6f);
    battle.Run(5);
    int hit = 0;
    for (const size_t enemy : {0, 1, 2}) hit += Lost(battle.Enemy(enemy)) > 1000;
    EXPECT_GE(hit, 2);
}

TEST(StrikingSignatures, OfTomeeChooseTheWeakest) {
    Battle battle({Hero("Tomee").At(3, 1).Level(130).Signature(0)},
                  {Rock().At(3, 3), Rock().At(2, 4), Rock().At(4, 4)});
    const Unit& tomee = battle.Mine();
    battle.Run(1);
    const float strength = tomee->AttackDamage();
    EXPECT_EQ(tomee->Controller().target(), Ref<IDamagedAble>(battle.Enemy()));
    Wound(battle.Enemy(1), 0.6f);
    Wound(battle.Enemy(2), 0.7f);
    battle.Run(2);
    EXPECT_EQ(tomee->Controller().target(), Ref<IDamagedAble>(battle.Enemy(2)));
    EXPECT_NEAR(tomee->AttackDamage() / strength, 1.25f, 0.1f);
    HealingSystem::Heal(battle.Enemy(2), {battle.Enemy(2)}, 6e5f, {}, 0);
    battle.Run(2);
    EXPECT_EQ(tomee->Controller().target(), Ref<IDamagedAble>(battle.Enemy(1)));
    Wound(tomee, 1);
    EXPECT_LT(tomee->AttackDamage(), strength * 1.2f);
}

TEST(StrikingSignatures, OfTimbleStokeTheFire) {
    Battle battle({Hero("Timble").Idle().At(3, 3).Level(130).Signature(20)}, {Rock().At(3, 4)});
    const Unit &timble = battle.Mine(), &enemy = battle.Enemy();
    const auto burns = [&] {
        timble->ResetCCData();
        timble->DoDisarm(std::make_shared<CCValueTimer>(99.0f), timble);
        timble->SetFury(100);
        battle.Run(5.2f);
        const float before = Lost(enemy);
        battle.Run(1.5f);
        return Lost(enemy) - before;
    };
    const float first = burns();
    EXPECT_GT(first, 0);
    EXPECT_GT(burns(), first * 1.5f);
}

TEST(StrikingSignatures, OfTranquiAnswerWhatHeLoses) {
    Battle battle({Hero("Tranqui").Idle().At(3, 3).Level(130).Signature(30)},
                  {Rock().At(3, 5), Rock().At(3, 4)});
    const Unit &tranqui = battle.Mine(), &nearest = battle.Enemy(1);
    Wound(tranqui, 0.1f);
    EXPECT_FALSE(nearest->IsAirBoned());
    Wound(tranqui, 0.15f);
    EXPECT_TRUE(nearest->IsAirBoned());
    EXPECT_FALSE(battle.Enemy()->IsAirBoned());
    EXPECT_FALSE(tranqui->IsIgnoreMagicDamage());
    Wound(tranqui, 0.45f);
    EXPECT_TRUE(tranqui->IsIgnoreMagicDamage());
    const float hurt = Lost(tranqui);
    HealingSystem::Heal(tranqui, {tranqui}, 1000, {}, 0);
    EXPECT_NEAR(hurt - Lost(tranqui), 1250, 1);
    battle.Run(7);
    Wound(tranqui, 0.1f);
    EXPECT_FALSE(tranqui->IsIgnoreMagicDamage()) << "once";
}

TEST(StrikingSignatures, OfZakLeaveSmallOnes) {
    Battle battle({Hero("Zak").At(3, 3).Level(130).Signature(0)}, {Rock().At(3, 4)});
    const Unit& zak = battle.Mine();
    const size_t before = battle.Game().heroesManager->listHeroOnBoard.size();
    battle.Run(1);
    Wound(zak, 2);
    EXPECT_EQ(battle.Game().heroesManager->listHeroOnBoard.size(), before + 2);
    const int dealt = zak->totalDealDamage;
    battle.Run(7);
    EXPECT_TRUE(battle.Game().IsBattlePhase()) << "they fight on";
    EXPECT_GT(Lost(battle.Enemy()), 0);
    battle.Run(2);
    EXPECT_FALSE(battle.Game().IsBattlePhase());
    EXPECT_GT(zak->totalDealDamage, dealt) << "what they did is his";
    EXPECT_LT(zak->totalHeal, 1000) << "nobody has healed them";
    EXPECT_EQ(battle.errors, "");
}

TEST(StrikingSignatures, OfZakDrawTheEnemiesAfterHisUltimate) {
    Battle battle({Hero("Zak").At(3, 3).Level(130).Signature(20), Rock().At(0, 0)},
                  {Rock().At(3, 4), Rock().At(2, 5)});
    const Unit& zak = battle.Mine();
    const float usual = zak->PhysicResist();
    zak->SetFury(100);
    EXPECT_TRUE(Happens(battle, 4, [&] { return zak->PhysicResist() > usual + 20; }));
    EXPECT_FALSE(battle.Enemy()->IsTaunted());
    battle.Run(1.2f);
    EXPECT_TRUE(battle.Enemy()->IsTaunted());
    battle.Run(3.2f);
    EXPECT_FALSE(battle.Enemy()->IsTaunted());
    EXPECT_FLOAT_EQ(zak->PhysicResist(), usual);
}

}  // namespace
}  // namespace talvenor
