#include "model/config/ConfigLevelUpHeroRequire.h"

#include "engine/math/Numbers.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigLevelUpHeroRequireRecord, level, Gold, HeroExp, HeroEssence);
TABLE(ConfigLevelUpHeroRequire);
TABLE(ConfigStrengthenBlessing);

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
    const ConfigStrengthenBlessingRecord* record = GetRecordByIndex(level);
    return record ? record->Of(resourceName) : 0;
}

}  // namespace talvenor
