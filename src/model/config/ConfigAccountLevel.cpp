#include "model/config/ConfigAccountLevel.h"

#include <algorithm>

#include "foundation/GiftSource.h"
#include "model/config/Columns.h"
#include "model/config/ExpLevels.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigAccountLevelRecord, level, xpRequire, cumXP, gemReward);
TABLE(ConfigAccountLevel);

const ConfigAccountLevelRecord* ConfigAccountLevel::GetConfigByLevel(int level) const {
    return GetRecordByIndex(std::min(level, static_cast<int>(Records().size())));
}
float ConfigAccountLevel::GetFillExpPercent(int level, int exp) {
    return FillExpPercent(*GameConfigManager::configAccountLevel, level, exp);
}
int ConfigAccountLevel::LevelChangeOnUpdateExp(int currentLevel, int expUpdated) {
    return LevelsGained(*GameConfigManager::configAccountLevel, currentLevel, expUpdated);
}
int ConfigAccountLevel::GetGemReward(int level) {
    const ConfigAccountLevelRecord* record = GameConfigManager::configAccountLevel->GetRecordByIndex(level);
    return record ? record->gemReward : 0;
}
GiftPack ConfigAccountLevel::LevelUpReward(int from, int to) {
    GiftPack celebration{.source = GiftSource::ACCOUNT_LEVEL_UP, .tag = from};
    for (int level = from + 1; level <= to; ++level) celebration.IncGem(GetGemReward(level));
    return celebration;
}

}  // namespace talvenor
