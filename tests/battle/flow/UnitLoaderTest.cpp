#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/HeroGearInfo.h"
#include "support/Battle.h"

namespace talvenor {

/// His page and his sheet tell the player what he will fight with.
TEST(UnitLoader, AHeroHasInBattleWhatHisPageSays) {
    const Battle battle({Dummy()}, {Dummy()});
    const auto me = std::make_shared<ClientDataPlayer>("me");  // a rented hero brings its owner's elder tree
    SetPlayerMe(me);
    const ChessManager& units = *battle.Game().heroesManager;
    const int others = units.GetPlayerPowerRating();
    BattleHeroInfo hero{.idx = 1,
                        .id = GameConfigManager::configHeroSkin->Records().front()->heroId,
                        .level = 170,
                        .tier = 4,
                        .division = 1,
                        .signatureLevel = 22,
                        .levelTree = 31,
                        .skinId = 1};
    const auto wear = [&](int id, int rarity) {
        hero.listGearEquipped.push_back(
            std::make_shared<HeroGearInfo>(HeroGearInfo{.id = id, .lv = 3, .rarity = rarity}));
    };
    for (GearType type : {GearType::Weapon, GearType::Head, GearType::Armor, GearType::Leg})
        for (const ConfigGearRecord* gear : GameConfigManager::configGear->Records())
            if (gear->GearType == type && gear->rarity == 4) {
                wear(gear->id, gear->rarity);
                break;
            }
    for (const ConfigArtifactRecord* artifact : GameConfigManager::ConfigArtifact->Records())
        wear(artifact->id, 0);
    const BaseAttribute page = HeroHelper::FindHeroStats(hero);
    const BaseCharacter& unit = *UnitLoader::AddMine(hero)->Character();
    EXPECT_EQ(units.GetPlayerPowerRating() - others, page.power);
    EXPECT_EQ(unit.MaxHP(), page.maxHP);
    EXPECT_EQ(unit.AttackDamage(), page.atkDamage);
    EXPECT_EQ(unit.Defense(), page.defense);
    EXPECT_FLOAT_EQ(unit.AttackSpeed(), page.atkSpeed);
    EXPECT_FLOAT_EQ(unit.Evasion(), page.evasion);
    EXPECT_FLOAT_EQ(unit.CriticalRate(), page.criticalRate);
    EXPECT_FLOAT_EQ(unit.LifeLeech(), page.lifeLeech);
    EXPECT_FLOAT_EQ(unit.MagicResist(), page.magicResist);
    EXPECT_FLOAT_EQ(unit.PhysicResist(), page.physicResist);
    EXPECT_FLOAT_EQ(unit.Recovery(), page.recovery);
    SetPlayerMe(nullptr);
}

}  // namespace talvenor
