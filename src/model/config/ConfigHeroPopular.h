#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Heroes that the comeback event may list as popular.
struct ConfigHeroPopularRecord {
    int id = 0;
    std::string catalogId, name;
    bool flag = false;
};

class ConfigHeroPopular : public ZKConfigDataTable<ConfigHeroPopularRecord, &ConfigHeroPopularRecord::id> {
public:
    const ConfigHeroPopularRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigHeroPopularRecord* GetConfigByCatalogId(std::string_view catalogId) const {
        return Find(&ConfigHeroPopularRecord::catalogId, catalogId);
    }
    std::vector<const ConfigHeroPopularRecord*> GetListPopular() const;
};

}  // namespace talvenor
