#include "model/config/ConfigHeroPopular.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigHeroPopularRecord, id, catalogId, name, flag);
TABLE(ConfigHeroPopular);

std::vector<const ConfigHeroPopularRecord*> ConfigHeroPopular::GetListPopular() const {
    std::vector<const ConfigHeroPopularRecord*> popular;
    for (const ConfigHeroPopularRecord* hero : Records())
        if (hero->flag) popular.push_back(hero);
    return popular;
}

}  // namespace talvenor
