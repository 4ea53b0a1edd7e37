#pragma once

#include "model/config/ZKConfigDataTable.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// To which level a hero may be lifted at once. Ascending by both levels.
struct ConfigQuickLevelUpRecord {
    int id = 0;
    int quickLevelUp = 0;
    int minLevelHeroResonate = 0;  // the lowest level of the player's best heroes that allows it
    int tier = 0;                  // an ItemRarity
    int divison = 0;
};

class ConfigQuickLevelUp : public ZKConfigDataTable<ConfigQuickLevelUpRecord, &ConfigQuickLevelUpRecord::id> {
public:
    // All of these answer null when the table is empty.

    /// By place, held within the table: 0 is the first row.
    const ConfigQuickLevelUpRecord* GetConfigById(int place) const;
    const ConfigQuickLevelUpRecord* GetConfigByRarity(int tier, int division) const;
    /// The last row whose resonance level has been reached.
    const ConfigQuickLevelUpRecord* GetConfigByMinLevelResonateHero(int minLevel) const;
    /// Of these two the one that asks for less.
    const ConfigQuickLevelUpRecord* GetConfigByData(int minLevelResonate, int tier, int division) const;
    const ConfigQuickLevelUpRecord* GetPrevConfigByCurrentConfig(
        const ConfigQuickLevelUpRecord& current) const;
};

}  // namespace talvenor
