#include "model/config/ConfigElderTreeLevel.h"

#include <algorithm>

#include "model/config/Columns.h"
#include "model/config/ExpLevels.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigElderTreeLevelRecord, level, expRequired, cumXP);
TABLE(ConfigElderTreeLevel);

const ConfigElderTreeLevelRecord* ConfigElderTreeLevel::GetConfigByLevel(int level) const {
    return GetRecordByIndex(std::min(level, static_cast<int>(Records().size()) - 1));
}
float ConfigElderTreeLevel::GetFillExpPercent(int level, int exp) {
    return FillExpPercent(*GameConfigManager::ConfigElderTreeLevel, level, exp);
}
int ConfigElderTreeLevel::LevelChangeOnUpdateExp(int currentLevel, int expUpdated) {
    return LevelsGained(*GameConfigManager::ConfigElderTreeLevel, currentLevel, expUpdated);
}

}  // namespace talvenor
