#include "heroes/team_setup/MercenaryManager.h"

#include "config/ConfigArtifact.h"
#include "config/ConfigGear.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "heroes/team_setup/Mercenaries.h"
#include "items/HeroGearInfo.h"

namespace talvenor {

int MercenaryManager::GetHighestHeroLevel(const ClientDataPlayer& player) {
    if (player.IsOpenedStrengthenBlessing()) return player.GetHeroLevelStrengthenBlessing();
    const ItemRef hero = player.Inventory.GetHeroHighestLevel();
    return hero ? player.GetLevelHero(*hero) : 1;
}

List<std::shared_ptr<HeroGearInfo>> MercenaryManager::GetHeroGearsEquipped(const RentMercenarySlot& slot) {
    List<std::shared_ptr<HeroGearInfo>> worn = kEmpty;
    const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(slot.heroItemId);
    for (const auto& gear : {slot.weapon, slot.armor, slot.head, slot.leg}) {
        const auto* record = gear ? GameConfigManager::configGear->GetGearByCatalogId(gear->ItemId) : nullptr;
        if (!record) continue;
        worn.push_back(std::make_shared<HeroGearInfo>(
            HeroGearInfo{.id = record->id,
                         .lv = gear->star,
                         .rarity = record->rarity,
                         .isRaceBonus = hero && static_cast<ERace>(gear->race) == hero->Race_(),
                         .tier = gear->stone}));
    }
    if (slot.artifact)
        if (const auto* record =
                GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(slot.artifact->ItemId))
            worn.push_back(
                std::make_shared<HeroGearInfo>(HeroGearInfo{.id = record->id, .lv = slot.artifact->star}));
    return worn;
}

}  // namespace talvenor
