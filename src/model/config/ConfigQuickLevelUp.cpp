#include "model/config/ConfigQuickLevelUp.h"

#include <algorithm>

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigQuickLevelUpRecord, id, quickLevelUp, minLevelHeroResonate, tier, divison);
TABLE(ConfigQuickLevelUp);

const ConfigQuickLevelUpRecord* ConfigQuickLevelUp::GetConfigById(int place) const {
    auto rows = Records();
    if (rows.empty()) return nullptr;
    return rows[std::clamp<int64_t>(place, 0, static_cast<int64_t>(rows.size()) - 1)];
}

const ConfigQuickLevelUpRecord* ConfigQuickLevelUp::GetConfigByRarity(int tier, int division) const {
    for (const ConfigQuickLevelUpRecord* record : Records())
        if (record->tier == tier && record->divison == division) return record;
    return nullptr;
}

const ConfigQuickLevelUpRecord* ConfigQuickLevelUp::GetConfigByMinLevelResonateHero(int minLevel) const {
    const ConfigQuickLevelUpRecord* reached = nullptr;
    for (const ConfigQuickLevelUpRecord* record : Records()) {
        if (record->minLevelHeroResonate > minLevel) break;
        reached = record;
    }
    return reached;
}

const ConfigQuickLevelUpRecord* ConfigQuickLevelUp::GetConfigByData(int minLevelResonate, int tier,
                                                                    int division) const {
    const ConfigQuickLevelUpRecord* byResonance = GetConfigByMinLevelResonateHero(minLevelResonate);
    const ConfigQuickLevelUpRecord* byRarity = GetConfigByRarity(tier, division);
    if (!byResonance || !byRarity) return byResonance ? byResonance : byRarity;
    return byRarity->minLevelHeroResonate < byResonance->minLevelHeroResonate ? byRarity : byResonance;
}

const ConfigQuickLevelUpRecord* ConfigQuickLevelUp::GetPrevConfigByCurrentConfig(
    const ConfigQuickLevelUpRecord& current) const {
    auto rows = Records();
    auto row = std::ranges::find(rows, current.quickLevelUp, &ConfigQuickLevelUpRecord::quickLevelUp);
    return row == rows.begin() || row == rows.end() ? nullptr : row[-1];
}

}  // namespace talvenor
