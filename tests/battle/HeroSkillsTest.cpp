#include <gtest/gtest.h>

#include <algorithm>

#include "battle/actions/DamageActions.h"
#include "battle/board/KMathf.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/SkillController.h"
#include "battle/units/BaseController.h"
#include "support/Battle.h"
#include "support/Effects.h"

namespace talvenor {
namespace {

/// What the text of an ultimate says at its highest level. It has to be true some time after the ultimate has
/// begun, while nobody else fights.
struct Promise {
    const char* hero;
    const char* text;
    float seconds;
    bool (*isKept)(Battle&);
};
void PrintTo(const Promise& promise, std::ostream* out) { *out << promise.text; }

bool IsBeside(const Battle::Unit& a, const Battle::Unit& b) {
    return KMathf::InRange(a->GridPoint(), b->GridPoint(), 1);
}

class HeroSkills : public testing::TestWithParam<Promise> {};

TEST_P(HeroSkills, DoWhatTheySay) {
    Battle battle({Hero(GetParam().hero).At(2, 2).Level(130).Fury(100), Dummy().At(1, 2).Level(130)},
                  {Dummy().At(2, 4).Level(130), Dummy().At(3, 4).Level(130)});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), battle.Enemy());
    EXPECT_FALSE(GetParam().isKept(battle));
    battle.Run(GetParam().seconds);
    EXPECT_TRUE(GetParam().isKept(battle));
    EXPECT_EQ(battle.errors, "");
}

INSTANTIATE_TEST_SUITE_P(
    , HeroSkills,
    testing::Values(
        Promise{"Durin", "hurts and stuns", 1.5f,
                [](Battle& b) { return Lost(b.Enemy()) > 200 && b.Enemy()->IsStunned(); }},
        Promise{"Akyla", "throws a star at a distant enemy and follows it", 2,
                [](Battle& b) { return Lost(b.Enemy(1)) > 400 && IsBeside(b.Mine(), b.Enemy(1)); }},
        Promise{"Keepy", "lands behind the last one and stuns on his way", 1.2f,
                [](Battle& b) { return b.Mine()->PosY > 4 && b.Enemy()->IsStunned(); }},
        Promise{"ClockCrank", "yanks a distant enemy over", 1.3f,
                [](Battle& b) {
                    return IsBeside(b.Mine(), b.Enemy(0)) + IsBeside(b.Mine(), b.Enemy(1)) == 1 &&
                           Lost(b.Enemy(0)) + Lost(b.Enemy(1)) > 200;
                }},
        Promise{"QQTrox", "beats an enemy with everything he has", 2.5f,
                [](Battle& b) { return Lost(b.Enemy(0)) + Lost(b.Enemy(1)) > 800; }},
        Promise{"Lionidas", "charges and takes less damage afterwards", 1.5f,
                [](Battle& b) {
                    return Lost(b.Enemy(0)) + Lost(b.Enemy(1)) > 200 && b.Mine()->PercentDecreaseDamge() > 0;
                }},
        Promise{"Dorivida", "leaps at a caster and hurts those around", 1.5f,
                [](Battle& b) { return Lost(b.Enemy(0)) > 100 && Lost(b.Enemy(1)) > 100; }},
        Promise{"Gumiho", "turns the enemies' heads and burns them", 2,
                [](Battle& b) { return b.Enemy()->IsMesmerized() && Lost(b.Enemy()) > 20; }},
        Promise{"Leoric", "makes those before him kneel", 1.5f,
                [](Battle& b) { return b.Enemy()->IsStunned() && Lost(b.Enemy()) > 100; }},
        Promise{"Farah", "provokes an enemy and slows all who are near it", 2,
                [](Battle& b) { return b.Enemy()->IsTaunted() && b.Enemy(1)->AttackSpeed() < 0.7f; }},
        Promise{"Pharmacist", "is faster and tougher", 2,
                [](Battle& b) { return b.Mine()->AttackSpeed() > 1.2f && b.Mine()->Defense() > 96; }},
        Promise{"Midu", "makes an ally strong, furious and safe", 5,
                [](Battle& b) {
                    const Battle::Unit& ally = b.Mine(1);
                    return ally->AttackDamage() > 450 && ally->Fury() >= 25 && ShieldOf(ally) > 0;
                }},
        Promise{"Bertha", "burns those in the circle and melts their armour", 3,
                [](Battle& b) { return Lost(b.Enemy()) > 200 && b.Enemy()->Defense() < 80; }},
        Promise{"Nekrosius", "rings twice", 2.2f, [](Battle& b) { return Lost(b.Enemy()) > 300; }},
        Promise{"Hades", "lets the ground take its due a moment later", 2.5f,
                [](Battle& b) { return Lost(b.Enemy()) > 200 && b.Enemy()->Defense() < 80; }},
        Promise{"Vy", "punches an enemy into the air and shields herself", 1.5f,
                [](Battle& b) {
                    return (b.Enemy(0)->IsStunned() || b.Enemy(1)->IsStunned()) && ShieldOf(b.Mine()) > 0;
                }},
        Promise{"Swift", "can't be stopped, shoots faster and can't fall", 2,
                [](Battle& b) {
                    const Battle::Unit& self = b.Mine();
                    return self->IsImmuned() && self->IsImmortal() && self->AttackSpeed() > 1.5f;
                }},
        Promise{"Balerion", "lets rocks fall that stun", 2,
                [](Battle& b) { return Lost(b.Enemy()) > 100 && b.Enemy()->IsStunned(); }},
        Promise{"Zak", "jumps into the thick of it and stuns everyone he lands on", 1.5f,
                [](Battle& b) {
                    return IsBeside(b.Mine(), b.Enemy()) && b.Enemy(0)->IsStunned() &&
                           b.Enemy(1)->IsStunned();
                }},
        Promise{"Chiron", "heals himself and draws the enemies to him", 1.5f,
                [](Battle& b) { return b.Enemy()->IsTaunted() && b.Enemy(1)->IsTaunted(); }},
        Promise{"SuperMech", "brings everything down and can't be hurt", 3,
                [](Battle& b) { return Lost(b.Enemy()) > 500 && b.Mine()->IsIgnoreAllDamage(); }},
        Promise{"Neptune", "throws those around him into the air", 1,
                [](Battle& b) { return Lost(b.Enemy()) > 100 && b.Enemy()->IsAirBoned(); }},
        Promise{"Doridezi", "slows, hurts and freezes", 6.3f,
                [](Battle& b) { return Lost(b.Enemy()) > 200 && b.Enemy()->IsStunned(); }},
        Promise{"Atharina", "cuts everybody around her", 3,
                [](Battle& b) { return Lost(b.Enemy()) > 200 && Lost(b.Enemy(1)) > 200; }},
        Promise{"Timble", "burns and melts armour", 2,
                [](Battle& b) { return Lost(b.Enemy()) > 300 && b.Enemy()->Defense() < 80; }},
        Promise{"Jubaba", "has wards that shoot", 6, [](Battle& b) { return Lost(b.Enemy()) > 300; }},
        Promise{"Medusa", "turns to stone", 1, [](Battle& b) { return b.Enemy()->IsIntoStone(); }},
        Promise{"Rafiki", "lets fury come slowly", 2,
                [](Battle& b) { return b.Enemy()->PercentManaRecover() < 50; }},
        Promise{"Talon", "strikes again and again", 4, [](Battle& b) { return Lost(b.Enemy()) > 500; }},
        Promise{"Ares", "charges after his spear and sets on fire whom he strikes", 3,
                [](Battle& b) { return IsBeside(b.Mine(), b.Enemy()) && Lost(b.Enemy()) > 800; }},
        Promise{"Golemus", "throws an enemy at another and stuns both", 1.8f,
                [](Battle& b) { return b.Enemy(0)->IsStunned() && b.Enemy(1)->IsStunned(); }},
        Promise{"Tolan", "stuns on the way back", 2.3f,
                [](Battle& b) { return b.Enemy(0)->IsStunned() || b.Enemy(1)->IsStunned(); }},
        Promise{"Odin", "strikes enemy after enemy", 2,
                [](Battle& b) { return Lost(b.Enemy(0)) > 200 && Lost(b.Enemy(1)) > 200; }},
        Promise{"Viktor", "hurts and silences", 2,
                [](Battle& b) { return Lost(b.Enemy()) > 80 && b.Enemy(1)->IsSilenced(); }}),
    [](const testing::TestParamInfo<Promise>& info) { return info.param.hero; });

TEST(Leoric, RisesOnceAndLeavesACurseTheSecondTime) {
    Battle battle({Hero("Leoric").Idle().At(2, 3).Level(130), Dummy()}, {Dummy().Level(130).At(2, 4)});
    battle.Run(0.5f);
    battle.Mine()->SetCurrentHp(0);
    battle.Run(3);
    EXPECT_TRUE(battle.Mine()->IsAlive());
    EXPECT_NEAR(battle.Mine()->CurrentHpPercent(), 35, 3);
    EXPECT_EQ(Lost(battle.Enemy()), 0);
    battle.Mine()->SetCurrentHp(0);
    battle.Run(3);
    EXPECT_FALSE(battle.Mine()->IsAlive());
    EXPECT_GT(Lost(battle.Enemy()), 100);
}

TEST(Nama, CrashesOnceMoreWhenSheFalls) {
    Battle battle({Hero("Nama").At(2, 2).Level(130).Fury(100), Dummy().At(0, 0)},
                  {Dummy().Level(130).At(2, 3), Dummy().Level(130).At(3, 3)});
    battle.Run(2);
    const float first = Lost(battle.Enemy(0)), second = Lost(battle.Enemy(1));
    EXPECT_GT(second, 100);
    battle.Mine()->ImDead();
    battle.Run(1);
    EXPECT_GT(Lost(battle.Enemy(0)), first + 100);
    EXPECT_GT(Lost(battle.Enemy(1)), second + 100);
}

TEST(Nama, HealsWithEveryEnemyHerSkillsStrike) {
    Battle battle({Hero("Nama").Level(130).Idle()}, {Dummy(), Dummy()});
    battle.Run(0.1f);
    const Battle::Unit& nama = battle.Mine();
    nama->SetCurrentHp(100);
    nama->skillController->DoAbilityFromAnotherAbilityHit(nama, {battle.Enemy(0), battle.Enemy(1)}, {});
    EXPECT_NEAR(nama->CurrentHp() - 100, 0.05f * static_cast<float>(nama->MaxHP()), 2);
}

TEST(Kha, HealsForAPartOfTheDamage) {
    Battle battle({Hero("Kha").At(2, 3).Level(130).Fury(100)}, {Rock().At(2, 4), Rock().At(3, 4)});
    const Battle::Unit& kha = battle.Mine();
    kha->DoDisarm(std::make_shared<CCValueTimer>(99.0f), nullptr);
    kha->SetCurrentHp(kha->CurrentHp() / 2);
    battle.Run(2);
    EXPECT_GT(kha->totalHeal, kha->AttackDamage());
}

TEST(Madhawk, SendsABirdToEachOfFourEnemies) {
    Battle battle({Hero("Madhawk").Level(130).Fury(100)}, {Rock(), Rock(), Rock(), Rock()});
    battle.Mine()->DoDisarm(std::make_shared<CCValueTimer>(99.0f), nullptr);
    battle.Run(3);
    for (size_t i = 0; i < 4; ++i) EXPECT_GT(Lost(battle.Enemy(i)), 0) << i;
}

TEST(Medusa, SendsAFanOfArrowsInPlaceOfOne) {
    Battle battle({Hero("Medusa").At(2, 0).Level(130)},
                  {Rock().At(2, 3), Rock().At(1, 3), Rock().At(3, 3), Rock().At(1, 2), Rock().At(3, 2)});
    battle.Mine()->DoSilent(std::make_shared<CCValueTimer>(99.0f), nullptr);
    battle.Run(3);
    int struck = 0;
    for (size_t i = 0; i < 5; ++i) struck += Lost(battle.Enemy(i)) > 0;
    EXPECT_GT(struck, 1) << "though she aims at one";
}

TEST(Medusa, LeavesNoArrowInTheAirWhenTheBattleEnds) {
    Battle battle({Hero("Medusa").At(2, 0).Level(130)}, {Rock().At(2, 4)});
    const Effects arrows("PoisonArrowProjectile");
    for (int frame = 0; frame < 300 && arrows.Count() == 0; ++frame) battle.Run(1 / 60.0f);
    EXPECT_GT(arrows.Count(), 0);
    AbilityManager::Instance().ClearAll();
    EXPECT_EQ(arrows.Count(), 0);
}

TEST(Pharmacist, HasACloudWhileHeHasTheHealthForIt) {
    Battle battle({Hero("Pharmacist").Idle().Level(130)}, {Rock()});
    const Effects clouds("PoisonField");
    for (const auto& [hp, count] : {std::pair{0.2f, 0}, {0.9f, 1}, {0.2f, 0}}) {
        SetHp(battle.Mine(), hp);
        battle.Run(0.5f);
        EXPECT_EQ(clouds.Count(), count) << hp;
    }
}

TEST(Chiron, LearnsAShieldFromBlows) {
    Battle battle({Hero("Chiron").Idle().At(2, 2).Level(130)}, {Hero("Kha").At(2, 3)});
    for (int second = 0; second < 60 && ShieldOf(battle.Mine()) == 0; ++second) battle.Run(1);
    EXPECT_GT(ShieldOf(battle.Mine()), 0);
    battle.Run(4);
    EXPECT_GT(Lost(battle.Enemy()), 0);
}

}  // namespace
}  // namespace talvenor
