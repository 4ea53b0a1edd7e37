#include <gtest/gtest.h>

#include <string_view>

#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/HeroGearInfo.h"
#include "support/Battle.h"

namespace talvenor {

TEST(HeroStats, TheHeroPageShowsTheStatsOfTheBattle) {
    const Battle battle({}, {});
    size_t artifact = 0, skin = 0;
    for (const ConfigHeroRecord* row : GameConfigManager::configHero->Records()) {
        BattleHeroInfo hero{.id = row->id,
                            .level = 300,
                            .tier = 5,
                            .division = row->id % 5,
                            .listGearEquipped = HeroHelper::GetMaxHeroGear(row->catalogId),
                            .levelStrengthen = 600,
                            .signatureLevel = row->id % 31,
                            .levelTree = row->id % 100};
        if (!hero.listGearEquipped.IsNull() && !hero.listGearEquipped.empty())
            hero.listGearEquipped[0]->isRaceBonus = true;
        const auto artifacts = GameConfigManager::ConfigArtifact->GetAllArtifactRecords();
        hero.listGearEquipped.push_back(std::make_shared<HeroGearInfo>(
            HeroGearInfo{.id = artifacts[artifact++ % artifacts.size()]->id, .lv = 3}));
        const auto skins = GameConfigManager::configHeroSkin->Records();
        hero.skinId = skins[skin++ % skins.size()]->id;

        const BaseAttribute page = HeroHelper::FindHeroStats(hero);
        BaseCharacter& unit = *UnitLoader::LoadAIController(hero, "Player")->Character();
        EXPECT_EQ(page.maxHP, unit.MaxHP()) << row->name;
        const struct {
            std::string_view name;
            float shown, fights;
        } others[] = {{"attack", static_cast<float>(page.atkDamage), unit.AttackDamage()},
                      {"defence", static_cast<float>(page.defense), unit.Defense()},
                      {"speed", page.atkSpeed, unit.AttackSpeed()},
                      {"critical", page.criticalRate, unit.CriticalRate()},
                      {"evasion", page.evasion, unit.Evasion()},
                      {"recovery", static_cast<float>(page.recovery), unit.Recovery()},
                      {"leech", page.lifeLeech, unit.LifeLeech()},
                      {"magic", page.magicResist, unit.MagicResist()},
                      {"physic", page.physicResist, unit.PhysicResist()}};
        for (const auto& [name, shown, fights] : others)
            EXPECT_NEAR(shown, fights, 0.0001f * shown) << row->name << ": " << name;
    }
}

}  // namespace talvenor
