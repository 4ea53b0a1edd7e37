#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// Levels ascend by one, from 1.
struct ConfigAccountLevelRecord {
    int level = 0;
    int xpRequire = 0;  // within the level
    int cumXP = 0;      // in all, when the level is complete
    int gemReward = 0;
};

class ConfigAccountLevel
    : public ZKConfigDataTable<ConfigAccountLevelRecord, &ConfigAccountLevelRecord::level> {
public:
    /// Levels beyond the table count as the last one.
    const ConfigAccountLevelRecord* GetConfigByLevel(int level) const;

    /// How full the bar of a level is, 0 to 1. `exp` is the total experience.
    static float GetFillExpPercent(int level, int exp);
    /// How many levels the player gains when his total experience has risen to `expUpdated`.
    static int LevelChangeOnUpdateExp(int currentLevel, int expUpdated);
    static int GetGemReward(int level);
    /// The reward for rising from one level to another, as players are shown it.
    static GiftPack Celebration(int from, int to);
};

}  // namespace talvenor
