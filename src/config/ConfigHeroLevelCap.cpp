#include "config/ConfigHeroLevelCap.h"

#include <algorithm>

#include "config/Columns.h"
#include "engine/math/Numbers.h"

namespace talvenor {

COLUMNS(ConfigHeroLevelCapRecord, id, tier, division, levelCap);
TABLE(ConfigHeroLevelCap);
COLUMNS(ConfigLevelUpHeroRequireRecord, level, Gold, HeroExp, HeroEssence);
TABLE(ConfigLevelUpHeroRequire);
TABLE(ConfigStrengthenBlessing);
COLUMNS(ConfigQuickLevelUpRecord, id, quickLevelUp, minLevelHeroResonate, tier, divison);
TABLE(ConfigQuickLevelUp);
COLUMNS(ConfigExpRecord, level, expAccumulated, expNeededToLevelUp);
TABLE(ConfigExp);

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

int ConfigLevelUpHeroRequireRecord::Of(std::string_view resourceName) const {
    return resourceName == "GO"   ? Gold
           : resourceName == "HX" ? HeroExp
           : resourceName == "HE" ? HeroEssence
                                  : 0;
}

int ConfigLevelUpHeroRequire::GetResourceRequiredFromToLevel(std::string_view resourceName, int fromLevel,
                                                             int toLevel) const {
    int sum = 0;
    for (const ConfigLevelUpHeroRequireRecord* record : Records())
        if (record->level >= fromLevel && record->level < toLevel)
            sum = SaturatedSum(sum, record->Of(resourceName));
    return sum;
}

int ConfigStrengthenBlessing::GetResourceRequiredFromTo(std::string_view resourceName, int level) const {
    const ConfigStrengthenBlessingRecord* record = GetConfigByLevel(level);
    return record ? record->Of(resourceName) : 0;
}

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
