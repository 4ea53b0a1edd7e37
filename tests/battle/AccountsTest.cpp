// What "Battle Stats" tells of each hero.

#include <gtest/gtest.h>

#include "battle/services/HealingSystem.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

TEST(Accounts, HaveAllThatAHeroDoes) {
    GameConfigManager::LoadAll();
    for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records()) {
        Battle battle({Hero(hero->name).At(2, 2).Level(130).Fury(100)},
                      {Rock().At(2, 3), Rock().At(3, 4), Rock().At(0, 5)});
        for (const size_t i : {0, 1, 2}) battle.Enemy(i)->SetRecovery(0);
        battle.Mine()->totalDealDamage = 0;  // a skill may have struck before the enemies got their HP
        battle.Run(6);
        if (hero->name == "Rafiki") Kill(battle.Mine());  // he leaves a ward
        battle.Run(6);
        const float lost = Lost(battle.Enemy(0)) + Lost(battle.Enemy(1)) + Lost(battle.Enemy(2));
        EXPECT_GT(lost, 0) << hero->name;
        EXPECT_NEAR(static_cast<float>(battle.Mine()->totalDealDamage), lost, lost * 0.001f) << hero->name;
    }
}

TEST(Accounts, CountAHealForTheHealer) {
    Battle battle({Hero("Oona").Idle(), Rock()}, {Dummy()});
    const Battle::Unit &healer = battle.Mine(0), &hurt = battle.Mine(1);
    hurt->SetCurrentHp(1000);
    HealingSystem::Heal(healer, {hurt}, 500, {}, 0);
    EXPECT_EQ(healer->totalHeal, 500);
    EXPECT_EQ(hurt->totalHeal, 0);
    HealingSystem::Regain(hurt, 70);
    EXPECT_EQ(healer->totalHeal, 500);
    EXPECT_EQ(hurt->totalHeal, 70);
}

}  // namespace
}  // namespace talvenor
