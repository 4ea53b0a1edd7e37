#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/shop/PackageInfo.h"

namespace talvenor {

/// Rewards for ascending a hero, free ones and ones to buy.
struct ConfigHeroGrowthPackRecord {
    int id = 0;
    std::string catalogId;
    std::string free, offer;
    std::string bgName;

    List<PackageInfo> ListFreeReward = kEmpty, ListOfferReward = kEmpty;
};

class ConfigHeroGrowthPack
    : public ZKConfigDataTable<ConfigHeroGrowthPackRecord, &ConfigHeroGrowthPackRecord::id> {
public:
    const ConfigHeroGrowthPackRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigHeroGrowthPackRecord* GetConfigByCatalogId(std::string_view catalogId) const {
        return Find(&ConfigHeroGrowthPackRecord::catalogId, catalogId);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
