#include "model/items/EnemyGear.h"

#include "model/config/ConfigEnemyGearSignature.h"
#include "model/items/GameShareUtils.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor {

List<std::shared_ptr<HeroGearInfo>> EnemyGear(std::string_view heroCatalogId,
                                              const ConfigEnemyGearSignatureRecord& worn) {
    auto set = GameShareUtils::GetHeroGear(heroCatalogId, static_cast<ItemRarity>(worn.rarityGear), false);
    for (const auto& gear : set) {
        gear->lv = worn.levelGear;
        gear->rarity = worn.rarityGear;
        gear->tier = worn.stoneGear;
    }
    return set;
}

}  // namespace talvenor
