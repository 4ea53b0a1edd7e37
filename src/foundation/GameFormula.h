#pragma once

namespace talvenor {

struct BaseAttribute;
struct ConfigHeroRecord;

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

}  // namespace GameFormula
}  // namespace talvenor
