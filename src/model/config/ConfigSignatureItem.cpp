#include "model/config/ConfigSignatureItem.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigSignatureItemRecord, id, rarity, heroName, signatureName, skillName, maxLevel, maxHP, maxAttack,
        maxDef, maxAS, maxPR, maxMR, maxCrit, maxDodge, maxLL, milestones, enable);
TABLE(ConfigSignatureItem);
COLUMNS(ConfigSignatureAbilityRecord, id, name, Sign0, Sign10, Sign20, Sign30);
TABLE(ConfigSignatureAbility);
COLUMNS(ConfigSignatureEnhanceRecord, lv, regular, super, mighty);
TABLE(ConfigSignatureEnhance);

float ConfigSignatureItemRecord::StatAt(int level, float most) const {
    if (level < 0) return 0;
    if (level == 0) return most / maxLevel * 0.5f;
    return most * static_cast<float>(level) / maxLevel;
}

int ConfigSignatureItemRecord::GetNextMilestoneByLevel(int level) const {
    for (int milestone : Milestones)
        if (milestone > level) return milestone;
    return Milestones.empty() ? 0 : Milestones.back();
}

void ConfigSignatureItem::RebuildIndex() {
    for (ConfigSignatureItemRecord* record : records) record->Milestones = ReadInts(record->milestones);
}

const ConfigSignatureItemRecord* ConfigSignatureItem::GetConfigByHeroCatalogId(
    std::string_view heroCatalogId) const {
    const ConfigHeroRecord* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(heroCatalogId);
    return hero ? GetConfigByid(hero->id) : nullptr;
}

List<Text> ConfigSignatureAbilityRecord::GetSign(int levelSign) const {
    if (levelSign < ConfigSignatureAbility::LEVEL_SIGN_MIN) return {};
    const std::string* columns[] = {&Sign0, &Sign10, &Sign20, &Sign30};
    std::vector<std::string_view> names =
        Split(*columns[std::min(levelSign, ConfigSignatureAbility::LEVEL_SIGN_MAX) / 10], '|');
    return {names.begin(), names.end()};
}

const ConfigSignatureEnhanceRecord* ConfigSignatureEnhance::GetConfigByLevel(int level) const {
    return GetRecordByIndex(std::clamp(level, 0, std::max(0, static_cast<int>(Records().size()) - 1)));
}

}  // namespace talvenor
