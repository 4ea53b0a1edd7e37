#include "model/config/ConfigHeroLevelCap.h"

#include <algorithm>

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigHeroLevelCapRecord, id, tier, division, levelCap);
TABLE(ConfigHeroLevelCap);

void ConfigHeroLevelCap::RebuildIndex() {
    byTierAndDivision_.clear();
    for (const ConfigHeroLevelCapRecord* record : Records())
        byTierAndDivision_.Add(static_cast<int>(record->Tier()) * 1000 + record->division, record);
}

const ConfigHeroLevelCapRecord* ConfigHeroLevelCap::GetConfigByHeroTierAndDivision(int tier,
                                                                                   int division) const {
    int last = tier < 1 ? 0 : tier < 5 ? 2 : 4;
    return byTierAndDivision_.Get(tier * 1000 + std::clamp(division, 0, last));
}

int ConfigHeroLevelCap::GetMaxDivisonByTier(int tier) const {
    int highest = 0;
    for (const ConfigHeroLevelCapRecord* record : Records())
        if (static_cast<int>(record->Tier()) == tier) highest = std::max(highest, record->division);
    return highest;
}

const ConfigHeroLevelCapRecord* ConfigHeroLevelCap::GetNextConfigByRecordId(int id) const {
    auto rows = Records();
    auto row = std::ranges::find(rows, std::max(id, 1), &ConfigHeroLevelCapRecord::id);
    if (row == rows.end()) return nullptr;
    return row + 1 == rows.end() ? *row : row[1];
}

const ConfigHeroLevelCapRecord* ConfigHeroLevelCap::GetConfigByLevel(int level) const {
    auto rows = Records();
    for (size_t i = rows.size(); i-- > 0;)
        if (rows[i]->levelCap <= level) return rows[i];
    return nullptr;
}

}  // namespace talvenor
