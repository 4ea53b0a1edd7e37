#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigRuneRecord {
    int id = 0;
    std::string itemName;
    int rarity = 0;       // an ItemRarity
    int notUsed = 0;      // 1: an ability on the matrix board instead of a rune
    int isStackable = 0;  // most choices in one run; 0: one in the dungeon, any number on the matrix board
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
