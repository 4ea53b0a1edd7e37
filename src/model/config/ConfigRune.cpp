#include "model/config/ConfigRune.h"

#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

COLUMNS(ConfigRuneRecord, id, itemName, rarity, notUsed, isStackable, icon);
TABLE(ConfigRune);

namespace {

std::vector<int> UsedRuneIds(ItemRarity rarity) {
    std::vector<int> ids;
    for (const ConfigRuneRecord* rune : GameConfigManager::configRune->Records())
        if (rune->notUsed != 1 && rune->rarity == static_cast<int>(rarity)) ids.push_back(rune->id);
    return ids;
}

}  // namespace

std::vector<int> ConfigRune::runeRareId() { return UsedRuneIds(ItemRarity::Rare); }
std::vector<int> ConfigRune::runeEpicId() { return UsedRuneIds(ItemRarity::Epic); }
std::vector<int> ConfigRune::runeLegendaryId() { return UsedRuneIds(ItemRarity::Legendary); }

}  // namespace talvenor
