#pragma once

#include "model/config/ZKConfigDataTable.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// The level to which a hero may be lifted at once. Rows ascend by both levels.
struct ConfigQuickLevelUpRecord {
    int id = 0;
    int quickLevelUp = 0;
    int minLevelHeroResonate = 0;  // the HighestHeroes::minLevel that allows it
    int tier = 0;                  // an ItemRarity
    int divison = 0;
};

class ConfigQuickLevelUp : public ZKConfigDataTable<ConfigQuickLevelUpRecord, &ConfigQuickLevelUpRecord::id> {
public:
    // All of these return null when the table is empty.

    /// Returns the row at an index, which counts from 0 and is clamped to the table.
    const ConfigQuickLevelUpRecord* GetConfigById(int place) const;
    const ConfigQuickLevelUpRecord* GetConfigByRarity(int tier, int division) const;
    /// Returns the last row whose `minLevelHeroResonate` has been reached.
    const ConfigQuickLevelUpRecord* GetConfigByMinLevelResonateHero(int minLevel) const;
    /// Returns the row for the level or the one for the tier and division: the lower one if both exist.
    const ConfigQuickLevelUpRecord* GetConfigByData(int minLevelResonate, int tier, int division) const;
    const ConfigQuickLevelUpRecord* GetPrevConfigByCurrentConfig(
        const ConfigQuickLevelUpRecord& current) const;
};

}  // namespace talvenor
