#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigGemShopRecord {
    int id = 0;
    std::string productId;  // in the store
    std::string displayName, description, icon, price;
    int gemReward = 0, vipExp = 0;
    int discountPercent = 0;          // 50: a pack at half the price
    std::string discountPackRelated;  // the store's id of the pack at its full price
};

class ConfigGemShop : public ZKConfigDataTable<ConfigGemShopRecord, &ConfigGemShopRecord::productId> {
public:
    using Packs = std::vector<const ConfigGemShopRecord*>;

    const Packs& GetGemShopRecords() const { return gemShopRecords_; }
    const Packs& GetGemShopDiscountRecords() const { return gemShopDiscountRecords_; }
    const ConfigGemShopRecord* GetConfigRecordById(int id) const {
        return Find(&ConfigGemShopRecord::id, id);
    }
    const ConfigGemShopRecord* GetConfigRecordByCatalog(std::string_view productId) const {
        return GetRecordByIndex(productId);
    }

protected:
    void RebuildIndex() override;

private:
    Packs gemShopRecords_, gemShopDiscountRecords_;
};

}  // namespace talvenor
