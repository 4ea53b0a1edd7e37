#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/shop/PackageInfo.h"

namespace talvenor {

/// The daily deals from a campaign stage on. Some of them are drawn from a pool. Rows ascend.
struct ConfigDailyDealRecord {
    int id = 0;
    int stage = 0;
    std::string heroEssence, rareCard, poolItems, gears;

    ShopDailyDealItemData heroEssenceData, rareCardData;
    List<ShopDailyDealItemData> listPoolItems, listGears;

    int BestGearRarity() const;
};

class ConfigDailyDeal : public ZKConfigDataTable<ConfigDailyDealRecord, &ConfigDailyDealRecord::id> {
public:
    /// Returns the row for a campaign stage. The first row also covers earlier stages. Null if the table is
    /// empty.
    const ConfigDailyDealRecord* GetConfigByStage(int stage) const;
    /// Returns the first row with gear of a better rarity than this stage has, or null.
    const ConfigDailyDealRecord* GetNextConfigWithNewgearRarity(int stage) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
