#include "model/config/ConfigSkillLevel.h"

#include <algorithm>
#include <cstdint>

#include "engine/text/Strings.h"
#include "foundation/EnumExtension.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {
namespace {

constexpr std::string ConfigSkillLevelRecord::*kCells[] = {
    &ConfigSkillLevelRecord::ultimateLevels, &ConfigSkillLevelRecord::skill1levels,
    &ConfigSkillLevelRecord::skill2levels, &ConfigSkillLevelRecord::skill3levels};

int LevelAt(const std::vector<int>& levels, int levelHero) {
    auto locked = std::ranges::find_if(levels, [&](int level) { return level > levelHero; });
    return locked == levels.begin() ? -1 : static_cast<int>(locked - levels.begin());
}
int NextAfter(const std::vector<int>& levels, int currentLevel) {
    auto next = std::ranges::find_if(levels, [&](int level) { return level > currentLevel; });
    return next == levels.end() ? INT32_MAX : *next;
}

}  // namespace

COLUMNS(ConfigSkillLevelRecord, rarity, ultimateLevels, skill1levels, skill2levels, skill3levels);
TABLE(ConfigSkillLevel);

ItemRarity ConfigSkillLevelRecord::Rariry() const { return EnumExtension::Parse<ItemRarity>(rarity, '&'); }

void ConfigSkillLevel::RebuildIndex() {
    for (ConfigSkillLevelRecord* record : records)
        for (size_t i = 0; i < 4; ++i) record->levels[i] = ReadInts(record->*kCells[i]);
}

List<Text> ConfigSkillLevel::GetLevelsSkill(ItemRarity rarity, int indexSkill) const {
    const ConfigSkillLevelRecord* record = GetConfigRecordByRarity(rarity);
    if (!record || indexSkill < 0 || indexSkill > 3) return {};
    std::vector<std::string_view> pieces = Split(record->*kCells[indexSkill], ';');
    return {pieces.begin(), pieces.end()};
}

const std::vector<int>& ConfigSkillLevel::GetLevelRequire(ItemRarity rarity, int indexSkill) const {
    static const std::vector<int> none;
    const ConfigSkillLevelRecord* record = GetConfigRecordByRarity(rarity);
    return record && indexSkill >= 0 && indexSkill < 4 ? record->levels[indexSkill] : none;
}

int ConfigSkillLevel::GetLevelUltimateSkill(ItemRarity rarity, int levelHero) const {
    return LevelAt(GetLevelRequire(rarity, 0), levelHero);
}
int ConfigSkillLevel::GetLevelSkill1(ItemRarity rarity, int levelHero) const {
    return LevelAt(GetLevelRequire(rarity, 1), levelHero);
}
int ConfigSkillLevel::FindNextUnlockOrLevelUltimateLevel(ItemRarity rarity, int currentLevel) const {
    return NextAfter(GetLevelRequire(rarity, 0), currentLevel);
}
int ConfigSkillLevel::FindNextUnlockOrLevelAbility1Level(ItemRarity rarity, int currentLevel) const {
    return NextAfter(GetLevelRequire(rarity, 1), currentLevel);
}

}  // namespace talvenor
