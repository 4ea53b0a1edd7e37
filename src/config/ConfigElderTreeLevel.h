#pragma once

#include "config/ZKConfigDataTable.h"

namespace talvenor {

/// Levels of the elder tree, ascending by one from 1.
struct ConfigElderTreeLevelRecord {
    int level = 0;
    int expRequired = 0;
    int cumXP = 0;
};

class ConfigElderTreeLevel
    : public ZKConfigDataTable<ConfigElderTreeLevelRecord, &ConfigElderTreeLevelRecord::level> {
public:
    /// Levels from the last one on count as the last but one.
    const ConfigElderTreeLevelRecord* GetConfigByLevel(int level) const;

    static float GetFillExpPercent(int level, int exp);
    static int LevelChangeOnUpdateExp(int currentLevel, int expUpdated);
};

}  // namespace talvenor
