#pragma once

#include <array>

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The factors by which heroes of each tier and division grow from the previous level to this one.
struct ConfigHeroLevelFactorRecord {
    int level = 0;
    float common = 0;
    float rare1 = 0, rare2 = 0, rare3 = 0;
    float epic1 = 0, epic2 = 0, epic3 = 0;
    float legendary1 = 0, legendary2 = 0, legendary3 = 0;
    float immortal1 = 0, immortal2 = 0, immortal3 = 0;
    float ultimate1 = 0, ultimate2 = 0, ultimate3 = 0, ultimate4 = 0, ultimate5 = 0;
};
using ConfigStrengthenLevelFactorRecord = ConfigHeroLevelFactorRecord;

/// A table of growth factors, which are multiplied from level 1 on. The rows ascend without gaps, from level
/// 0 or 1.
class LevelFactorTable
    : public ZKConfigDataTable<ConfigHeroLevelFactorRecord, &ConfigHeroLevelFactorRecord::level> {
protected:
    /// Returns the growth up to a level, or 1 if there is no factor. Levels beyond the table count as
    /// `highest`.
    float FactorOf(int level, int tier, int division, int highest) const;
    void RebuildIndex() override;

    Map<int, std::array<float, 18>> factors_;  // by level; in the order of the columns
};

class ConfigHeroLevelFactor : public LevelFactorTable {
public:
    static float GetLevelFactor(int level, int tier, int division);
};

/// The growth factors of strengthen levels.
class ConfigStrengthenLevelFactor : public LevelFactorTable {
public:
    static float GetLevelFactor(int level, int tier, int division);
};

}  // namespace talvenor
