#include "model/config/ConfigHeroSkin.h"

#include "engine/text/Strings.h"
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

void ConfigHeroSkin::RebuildIndex() {
    for (ConfigHeroSkinRecord* skin : records) skin->eventSources = ReadInts(skin->eventSourcesString);
}

const ConfigHeroSkinRecord* ConfigHeroSkin::GetConfigByItemId(std::string_view itemId) const {
    if (!itemId.starts_with("heroSkin_")) return nullptr;
    return GetConfigRecordById(ReadIntOrZero(Split(itemId, '_')[1]));
}

}  // namespace talvenor
