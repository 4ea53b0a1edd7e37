#pragma once

#include "model/config/ZKConfigDataTable.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// The highest level to which players can raise a hero at its tier and division.
struct ConfigHeroLevelCapRecord {
    int id = 0;
    std::string tier;  // an ItemRarity
    int division = 0;
    int levelCap = 0;

    ItemRarity Tier() const { return ParseEnum<ItemRarity>(tier).value_or(ItemRarity::Common); }
};

class ConfigHeroLevelCap : public ZKConfigDataTable<ConfigHeroLevelCapRecord, &ConfigHeroLevelCapRecord::id> {
public:
    /// Returns the level cap. The division is clamped to those that the tier has.
    const ConfigHeroLevelCapRecord* GetConfigByHeroTierAndDivision(int tier, int division) const;
    const ConfigHeroLevelCapRecord* GetConfigByHeroTierAndDivision(ItemRarity tier, int division) const {
        return GetConfigByHeroTierAndDivision(static_cast<int>(tier), division);
    }
    int LevelCap(int tier, int division) const {
        const auto* row = GetConfigByHeroTierAndDivision(tier, division);
        return row ? row->levelCap : 0;
    }
    int GetMaxDivisonByTier(int tier) const;
    int GetMaxDivisonByTier(ItemRarity tier) const { return GetMaxDivisonByTier(static_cast<int>(tier)); }
    const ConfigHeroLevelCapRecord* GetConfigByRecordId(int id) const { return GetRecordByIndex(id); }
    /// Returns the next row, or the last row again if there is none.
    const ConfigHeroLevelCapRecord* GetNextConfigByRecordId(int id) const;
    /// Returns the last row whose cap a level has reached, or null.
    const ConfigHeroLevelCapRecord* GetConfigByLevel(int level) const;

protected:
    void RebuildIndex() override;

private:
    Map<int, const ConfigHeroLevelCapRecord*> byTierAndDivision_;
};

}  // namespace talvenor
