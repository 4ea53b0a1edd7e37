/*
 * Turns account and elder tree experience into levels, progress bars and gem rewards, from two
 * tables with a row per level. Two templates do the arithmetic for both, reading cumXP as the
 * total at which a level is finished. The static methods pass them the tables held by
 * GameConfigManager, so those must be loaded first; GetConfigByLevel works on the table it is
 * called on.
 */
#include "config/ConfigAccountLevel.h"

#include <algorithm>

#include "config/Columns.h"
#include "config/GameConfigManager.h"
#include "engine/math/Numbers.h"

namespace talvenor {
namespace {

// The share of the way from the previous row's cumXP to this row's. With 100 and 300, an exp of
// 150 gives 50 / 200 = 0.25.
template <class Table>
float FillExpPercent(const Table& table, int level, int exp) {
    level = std::min(level, static_cast<int>(table.Records().size()));
    const auto* row = table.GetRecordByIndex(level);
    if (!row) return 0;
    const auto* previous = level >= 2 ? table.GetRecordByIndex(level - 1) : nullptr;
    int start = previous ? previous->cumXP : 0;
    // An empty span would divide by zero, so such a level counts as full.
    if (row->cumXP <= start) return 1;
    float filled = static_cast<float>(exp - start) / static_cast<float>(row->cumXP - start);
    return std::clamp(RoundToDecimals(filled, level >= 2 ? 3 : 2), 0.0f, 1.0f);
}

// Climbs while the total reaches a row's cumXP; equality is enough. With 100, 300 and 600, a total
// of 300 lifts level 1 to level 3, a gain of 2. The last level is not left.
template <class Table>
int LevelsGained(const Table& table, int currentLevel, int expUpdated) {
    int level = currentLevel;
    for (int last = static_cast<int>(table.Records().size()); level < last; ++level) {
        const auto* row = table.GetRecordByIndex(level);
        if (!row || expUpdated < row->cumXP) break;
    }
    return level - currentLevel;
}

}  // namespace

COLUMNS(ConfigAccountLevelRecord, level, xpRequire, cumXP, gemReward);
TABLE(ConfigAccountLevel);
COLUMNS(ConfigElderTreeLevelRecord, level, expRequired, cumXP);
TABLE(ConfigElderTreeLevel);

const ConfigAccountLevelRecord* ConfigAccountLevel::GetConfigByLevel(int level) const {
    return GetRecordByIndex(std::min(level, static_cast<int>(Records().size())));
}
float ConfigAccountLevel::GetFillExpPercent(int level, int exp) {
    return FillExpPercent(*GameConfigManager::configAccountLevel, level, exp);
}
int ConfigAccountLevel::LevelChangeOnUpdateExp(int currentLevel, int expUpdated) {
    return LevelsGained(*GameConfigManager::configAccountLevel, currentLevel, expUpdated);
}
// Levels aren't capped here: one without a row earns 0.
int ConfigAccountLevel::GetGemReward(int level) {
    const ConfigAccountLevelRecord* record = GameConfigManager::configAccountLevel->GetRecordByIndex(level);
    return record ? record->gemReward : 0;
}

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
