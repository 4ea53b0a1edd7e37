#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigRuneRecord {
    int id = 0;
    std::string itemName;
    int rarity = 0;   // an ItemRarity
    int notUsed = 0;  // 1: an ability on the matrix board instead of a rune
    /// How often a player can choose the rune in one run. 0 and 1 mean once in the dungeon, and any number of
    /// times on the matrix board.
    int isStackable = 0;
    std::string icon;
};

class ConfigRune : public ZKConfigDataTable<ConfigRuneRecord, &ConfigRuneRecord::id> {
public:
    const ConfigRuneRecord* GetConfigByID(int id) const { return GetRecordByIndex(id); }

    // These return the ids of runes, without the abilities.
    static std::vector<int> runeRareId();
    static std::vector<int> runeEpicId();
    static std::vector<int> runeLegendaryId();
};

}  // namespace talvenor
