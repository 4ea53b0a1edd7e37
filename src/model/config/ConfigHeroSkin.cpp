#include "model/config/ConfigHeroSkin.h"

#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigHeroSkinRecord, id, heroId, name, avatar, growthStat, maxHpPercentBonus, atkDamagePercentBonus,
        atkSpeedPercentBonus, atkRangePercentBonus, atkPointPercentBonus, movementSpeedPercentBonus,
        defensePercentBonus, evasionPercentBonus, critRatePercentBonus, physicResistPercentBonus,
        magicResistPercentBonus, lifeLeechPercentBonus, reduceCCPercentBonus, recoveryPercentBonus, catalogId,
        iconName, eventSourcesString);
TABLE(ConfigHeroSkin);

ConfigHeroSkinRecord::ConfigHeroSkinRecord(int id, int heroId, std::string name, std::string avatar)
    : id(id), heroId(heroId), name(std::move(name)), avatar(std::move(avatar)), eventSources{0} {}

std::vector<std::string> ConfigHeroSkinRecord::GetBonusStatsForDisplay(std::string_view keyHexCode,
                                                                       std::string_view valueHexCode) const {
    const std::pair<std::string_view, float> stats[] = {
        {"UI_MAX_HP", static_cast<float>(maxHpPercentBonus)},
        {"UI_ATTACK_DAMAGE", static_cast<float>(atkDamagePercentBonus)},
        {"UI_ATTACK_SPEED", atkSpeedPercentBonus},
        {"UI_ATTACK_RANGE", atkRangePercentBonus},
        {"UI_ATTACK_POINT", atkPointPercentBonus},
        {"UI_MOVE_SPEED", movementSpeedPercentBonus},
        {"UI_DEFENSE", static_cast<float>(defensePercentBonus)},
        {"UI_EVASION", evasionPercentBonus},
        {"UI_CRITICAL_RATE", critRatePercentBonus},
        {"UI_PHYSIC_RESIST", physicResistPercentBonus},
        {"UI_MAGIC_RESIST", magicResistPercentBonus},
        {"UI_LIFE_LEECH", lifeLeechPercentBonus},
        {"UI_REDUCE_CC", reduceCCPercentBonus}};
    std::vector<std::string> lines;
    for (const auto& [term, bonus] : stats)
        if (bonus != 0)
            lines.push_back(Format("<color={0}>{1}</color>: <color={2}>+{3:0.##}%</color>\n", keyHexCode,
                                   Translate(term), valueHexCode, bonus));
    return lines;
}

void ConfigHeroSkin::RebuildIndex() {
    for (ConfigHeroSkinRecord* skin : records) skin->eventSources = ReadInts(skin->eventSourcesString);
}

const ConfigHeroSkinRecord* ConfigHeroSkin::GetConfigByItemId(std::string_view itemId) const {
    if (!itemId.starts_with("heroSkin_")) return nullptr;
    return GetConfigRecordById(ReadIntOrZero(Split(itemId, '_')[1]));
}

}  // namespace talvenor
