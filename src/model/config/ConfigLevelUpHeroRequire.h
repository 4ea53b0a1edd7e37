#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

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
    /// The sum for all levels from `fromLevel` up to `toLevel`, without the latter.
    int GetResourceRequiredFromToLevel(std::string_view resourceName, int fromLevel, int toLevel) const;
};

class ConfigStrengthenBlessing
    : public ZKConfigDataTable<ConfigStrengthenBlessingRecord, &ConfigStrengthenBlessingRecord::level> {
public:
    int GetResourceRequiredFromTo(std::string_view resourceName, int level) const;
};

}  // namespace talvenor
