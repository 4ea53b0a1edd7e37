#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// A level of the player's account. Rows ascend by one level, from 1.
struct ConfigAccountLevelRecord {
    int level = 0;
    int xpRequire = 0;  // experience that the level itself takes
    int cumXP = 0;      // total experience that completes the level
    int gemReward = 0;
};

class ConfigAccountLevel
    : public ZKConfigDataTable<ConfigAccountLevelRecord, &ConfigAccountLevelRecord::level> {
public:
    /// Returns the row of a level. Levels beyond the table get the last row.
    const ConfigAccountLevelRecord* GetConfigByLevel(int level) const;

    /// Returns how full the bar of a level is, from 0 to 1. `exp` is the total experience.
    static float GetFillExpPercent(int level, int exp);
    /// Returns how many levels the player gains when the total experience has risen to `expUpdated`.
    static int LevelChangeOnUpdateExp(int currentLevel, int expUpdated);
    static int GetGemReward(int level);
    /// Returns the reward for rising from one level to another.
    static GiftPack LevelUpReward(int from, int to);
};

}  // namespace talvenor
