#pragma once

#include "config/ZKConfigDataTable.h"
#include "items/ItemRarity.h"

namespace talvenor {

/// How high a hero may rise at its tier and division.
struct ConfigHeroLevelCapRecord {
    int id = 0;
    std::string tier;  // an ItemRarity
    int division = 0;
    int levelCap = 0;

    ItemRarity Tier() const { return ParseEnum<ItemRarity>(tier).value_or(ItemRarity::Common); }
};

class ConfigHeroLevelCap : public ZKConfigDataTable<ConfigHeroLevelCapRecord, &ConfigHeroLevelCapRecord::id> {
public:
    /// The division is held within those that the tier has.
    const ConfigHeroLevelCapRecord* GetConfigByHeroTierAndDivision(int tier, int division) const;
    const ConfigHeroLevelCapRecord* GetConfigByHeroTierAndDivision(ItemRarity tier, int division) const {
        return GetConfigByHeroTierAndDivision(static_cast<int>(tier), division);
    }
    int GetMaxDivisonByTier(int tier) const;
    int GetMaxDivisonByTier(ItemRarity tier) const { return GetMaxDivisonByTier(static_cast<int>(tier)); }
    const ConfigHeroLevelCapRecord* GetConfigByRecordId(int id) const { return GetRecordByIndex(id); }
    /// The last row is followed by itself.
    const ConfigHeroLevelCapRecord* GetNextConfigByRecordId(int id) const;
    /// The last cap that a level has reached, or null.
    const ConfigHeroLevelCapRecord* GetConfigByLevel(int level) const;

protected:
    void RebuildIndex() override;

private:
    Map<int, const ConfigHeroLevelCapRecord*> byTierAndDivision_;
};

/// What a level costs.
struct ConfigLevelUpHeroRequireRecord {
    int level = 0;
    int Gold = 0, HeroExp = 0, HeroEssence = 0;

    /// The amount of "GO", "HX" or "HE"; 0 of anything else.
    int Of(std::string_view resourceName) const;
};
using ConfigStrengthenBlessingRecord = ConfigLevelUpHeroRequireRecord;

class ConfigLevelUpHeroRequire
    : public ZKConfigDataTable<ConfigLevelUpHeroRequireRecord, &ConfigLevelUpHeroRequireRecord::level> {
public:
    const ConfigLevelUpHeroRequireRecord* GetConfigByLevel(int level) const {
        return GetRecordByIndex(level);
    }
    /// The sum of the levels from the first up to and without the second.
    int GetResourceRequiredFromToLevel(std::string_view resourceName, int fromLevel, int toLevel) const;
};

class ConfigStrengthenBlessing
    : public ZKConfigDataTable<ConfigStrengthenBlessingRecord, &ConfigStrengthenBlessingRecord::level> {
public:
    const ConfigStrengthenBlessingRecord* GetConfigByLevel(int level) const {
        return GetRecordByIndex(level);
    }
    int GetResourceRequiredFromTo(std::string_view resourceName, int level) const;
};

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

struct ConfigExpRecord {
    int level = 0;
    int expAccumulated = 0;
    int expNeededToLevelUp = 0;
};

class ConfigExp : public ZKConfigDataTable<ConfigExpRecord, &ConfigExpRecord::level> {
public:
    const ConfigExpRecord* GetConfigByLevel(int level) const { return GetRecordByIndex(level); }
};

}  // namespace talvenor
