#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// What it costs to raise a hero to this level. In the blessing's table, it is the price of each step at this
/// level; only the step that completes the level takes hero essence.
struct ConfigLevelUpHeroRequireRecord {
    int level = 0;
    int Gold = 0, HeroExp = 0, HeroEssence = 0;

    /// Returns the amount of "GO", "HX" or "HE", and 0 for any other resource.
    int Of(std::string_view resourceName) const;
};
using ConfigStrengthenBlessingRecord = ConfigLevelUpHeroRequireRecord;

class ConfigLevelUpHeroRequire
    : public ZKConfigDataTable<ConfigLevelUpHeroRequireRecord, &ConfigLevelUpHeroRequireRecord::level> {
public:
    /// Returns the sum for all levels from `fromLevel` up to `toLevel`, without the latter.
    int GetResourceRequiredFromToLevel(std::string_view resourceName, int fromLevel, int toLevel) const;
};

class ConfigStrengthenBlessing
    : public ZKConfigDataTable<ConfigStrengthenBlessingRecord, &ConfigStrengthenBlessingRecord::level> {
public:
    int GetResourceRequiredFromTo(std::string_view resourceName, int level) const;
};

}  // namespace talvenor
