#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Levels of the elder tree, ascending by one from 0, where everybody begins.
struct ConfigElderTreeLevelRecord {
    int level = 0;
    int expRequired = 0;
    int cumXP = 0;
};

class ConfigElderTreeLevel
    : public ZKConfigDataTable<ConfigElderTreeLevelRecord, &ConfigElderTreeLevelRecord::level> {
public:
    /// Levels beyond the last one count as the last.
    const ConfigElderTreeLevelRecord* GetConfigByLevel(int level) const;

    static float GetFillExpPercent(int level, int exp);
    static int LevelChangeOnUpdateExp(int currentLevel, int expUpdated);
};

}  // namespace talvenor
