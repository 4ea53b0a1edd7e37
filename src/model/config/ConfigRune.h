#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigRuneRecord {
    int id = 0;
    std::string itemName;
    int rarity = 0;       // an ItemRarity
    int notUsed = 0;      // 1: out of play
    int isStackable = 0;  // how often a player can choose it in one dungeon run; 0 counts as 1
    std::string icon;
};

class ConfigRune : public ZKConfigDataTable<ConfigRuneRecord, &ConfigRuneRecord::id> {
public:
    const ConfigRuneRecord* GetConfigByID(int id) const { return GetRecordByIndex(id); }

    // These return the ids of the runes that are in play.
    static std::vector<int> runeRareId();
    static std::vector<int> runeEpicId();
    static std::vector<int> runeLegendaryId();
};

}  // namespace talvenor
