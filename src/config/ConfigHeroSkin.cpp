#include "config/ConfigHeroSkin.h"

#include "config/Cells.h"
#include "config/Columns.h"
#include "engine/text/Strings.h"
#include "net/UtcTime.h"

namespace talvenor {

COLUMNS(ConfigHeroSkinRecord, id, heroId, name, avatar, growthStat, maxHpPercentBonus, atkDamagePercentBonus,
        atkSpeedPercentBonus, atkRangePercentBonus, atkPointPercentBonus, movementSpeedPercentBonus,
        defensePercentBonus, evasionPercentBonus, critRatePercentBonus, physicResistPercentBonus,
        magicResistPercentBonus, lifeLeechPercentBonus, reduceCCPercentBonus, recoveryPercentBonus, catalogId,
        iconName, eventSourcesString);
TABLE(ConfigHeroSkin);
COLUMNS(ConfigHeroPopularRecord, id, catalogId, name, flag);
TABLE(ConfigHeroPopular);
COLUMNS(ConfigHeroWishlistRecord, day, heroLegendary, heroEpic1, heroEpic2, heroEpic3);
TABLE(ConfigHeroWishlist);

ConfigHeroSkinRecord::ConfigHeroSkinRecord(int id, int heroId, std::string name, std::string avatar)
    : id(id), heroId(heroId), name(std::move(name)), avatar(std::move(avatar)), eventSources{0} {}

void ConfigHeroSkin::RebuildIndex() {
    for (ConfigHeroSkinRecord* skin : records) skin->eventSources = ReadInts(skin->eventSourcesString);
}

const ConfigHeroSkinRecord* ConfigHeroSkin::GetConfigByItemId(std::string_view itemId) const {
    if (!itemId.starts_with("heroSkin_")) return nullptr;
    return GetConfigRecordById(ReadIntOrZero(Split(itemId, '_')[1]));
}

std::vector<const ConfigHeroPopularRecord*> ConfigHeroPopular::GetListPopular() const {
    std::vector<const ConfigHeroPopularRecord*> popular;
    for (const ConfigHeroPopularRecord* hero : Records())
        if (hero->flag) popular.push_back(hero);
    return popular;
}

const ConfigHeroWishlistRecord* ConfigHeroWishlist::GetConfigRecord() const {
    return GetRecordByIndex(UtcTime::Now().Day());
}

}  // namespace talvenor
