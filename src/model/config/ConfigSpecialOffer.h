#pragma once

#include "model/config/ZKConfigDataTable.h"
#include "model/data/PFSpecialOfferRewardData.h"

namespace talvenor {

struct ConfigSpecialOfferProductRecord {
    std::string productId, title, price;
    std::string maskCatalogItem;  // the hero in the offer
};

class ConfigSpecialOfferProduct
    : public ZKConfigDataTable<ConfigSpecialOfferProductRecord, &ConfigSpecialOfferProductRecord::productId> {
public:
    const ConfigSpecialOfferProductRecord* GetConfigByProductId(std::string_view id) const {
        return GetRecordByIndex(id);
    }
};

struct ConfigSpecialOfferRewardRecord {
    std::string packageId, title, description, imageURI;
    std::string itemReward;

    PFSpecialOfferRewardData rewardData;

    const PFSpecialOfferRewardData& GetRewardData() const { return rewardData; }
};

class ConfigSpecialOfferReward
    : public ZKConfigDataTable<ConfigSpecialOfferRewardRecord, &ConfigSpecialOfferRewardRecord::packageId> {
public:
    const ConfigSpecialOfferRewardRecord* GetConfigByPackageId(std::string_view packageId) const {
        return GetRecordByIndex(packageId);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
