#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A level of the elder tree. Rows ascend by one level from 0, where every player begins.
struct ConfigElderTreeLevelRecord {
    int level = 0;
    int expRequired = 0;
    int cumXP = 0;
};

class ConfigElderTreeLevel
    : public ZKConfigDataTable<ConfigElderTreeLevelRecord, &ConfigElderTreeLevelRecord::level> {
public:
    /// Returns the row of a level. Levels beyond the table get the last row.
    const ConfigElderTreeLevelRecord* GetConfigByLevel(int level) const;

    static float GetFillExpPercent(int level, int exp);
    static int LevelChangeOnUpdateExp(int currentLevel, int expUpdated);
};

}  // namespace talvenor
