#include "model/config/ConfigHeroPowerMatrixEvent.h"

#include <algorithm>

#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigHeroPowerMatrixEventRecord, level, tier, division, power);
TABLE(ConfigHeroPowerMatrixEvent);

void ConfigHeroPowerMatrixEvent::RebuildIndex() {
    byTier_ = {};
    for (const ConfigHeroPowerMatrixEventRecord* record : Records())
        if (record->tier >= 0 && record->tier < 6 && record->division >= 0 && record->division < 5)
            byTier_[record->tier][record->division].push_back(record);
    for (auto& tier : byTier_)
        for (auto& list : tier)
            std::ranges::stable_sort(list, {}, [](const auto* record) { return record->power; });
}

int ConfigHeroPowerMatrixEvent::GetLevel(int tier, int division, int power) {
    const auto& list = GameConfigManager::configHeroPowerMatrixEvent
                           ->byTier_[std::clamp(tier, 0, 5)][division < 0 || division > 3 ? 4 : division];
    for (const ConfigHeroPowerMatrixEventRecord* record : list)
        if (record->power >= power) return record->level;
    return list.empty() ? 1 : list.back()->level;
}

}  // namespace talvenor
