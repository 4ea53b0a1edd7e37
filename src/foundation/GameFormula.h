#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {

struct BaseAttribute;
struct ConfigHeroRecord;
struct HeroGearInfo;

/// The balance of the game in formulas. Everything is worked out in float, in the order written here: the
/// servers do the same.
namespace GameFormula {

/// A stat at a hero's progress. Level, tier and division are held within their ranges.
int GetTotalBaseStatValue(int baseStat, float growthStat, int level, int tier, int division,
                          int levelStrengthen);
/// The part of it that tier and division add.
int GetBonusTierDivision(int baseStat, float growthStat, int level, int tier, int division,
                         int levelStrengthen);

/// A gear's stats at its stars, up to the most that its rarity allows.
BaseAttribute GetGearStatLevelUp(const BaseAttribute& attr, int level, int rarity);
/// The same, but HP, attack and defence grow without an end.
BaseAttribute GetGearStatNoLimit(const BaseAttribute& attr, int level, int rarity);

int GetGearPowerRating(const BaseAttribute& attr);
/// With the hero's own row, attack speed counts by how far it has grown.
int GetTotalPowerRating(const BaseAttribute& attr, const ConfigHeroRecord* origin);

/// What all gears of a hero add; artifacts are left out.
BaseAttribute GetNormalGear(const List<std::shared_ptr<HeroGearInfo>>& listGear);
/// What its artifacts add, some of it as percentages of what the hero has by its level.
BaseAttribute GetArtifact(const List<std::shared_ptr<HeroGearInfo>>& listGear,
                          const BaseAttribute& basicAttribute);

/// The first level of the power table that reaches a power.
int GetLevelFromPowerRating(int power, int defaultLevel);
int GetLevelFromPowerRating(int tier, int division, int power, int defaultLevel);

}  // namespace GameFormula
}  // namespace talvenor
