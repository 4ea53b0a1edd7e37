#include "model/modes/TowerReward.h"

#include <utility>

#include "model/config/ConfigTower.h"
#include "model/items/ItemRarity.h"
#include "model/modes/BattleReward.h"

namespace talvenor {

std::shared_ptr<GiftPack> TowerReward(const ConfigTowerRecord& floor, TowerRace tower) {
    auto reward = BattleReward(floor);
    reward->IncGem(floor.gemReward);
    const auto add = [&](const Text& item, int quantity) {
        if (quantity > 0) reward->AddCustomReward({item, quantity});
    };
    add("RARE_SOULSTONE", floor.rareSoulStone);
    add("EPIC_SOULSTONE", floor.epicSoulStone);
    add("ENHANCE_TOKEN", floor.enhanceToken);
    for (const auto& [rarity, count] : {std::pair{ItemRarity::Rare, floor.rareCard},
                                        {ItemRarity::Epic, floor.epicCard},
                                        {ItemRarity::Legendary, floor.legendaryCard}})
        if (count > 0) reward->AddHeroCardByTowerRace(tower, rarity, count);
    for (const CustomItemReward& item : floor.CustomItemReward) add(item.itemId, item.quantity);
    return reward;
}

}  // namespace talvenor
