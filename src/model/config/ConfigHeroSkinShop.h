#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A skin for sale, at its price or at a discount.
struct ConfigHeroSkinShopRecord {
    int id = 0;
    std::string productId, discountProductId;
    int skinId = 0;
    std::string price, priceDiscount;
    std::string alias, displayName, description;
    int vipPoint = 0, vipPointDiscount = 0;
    bool available = false;
    std::string bannerName;
};

class ConfigHeroSkinShop : public ZKConfigDataTable<ConfigHeroSkinShopRecord, &ConfigHeroSkinShopRecord::id> {
public:
    const ConfigHeroSkinShopRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigHeroSkinShopRecord* GetConfigByProductId(std::string_view productId) const {
        return Find(&ConfigHeroSkinShopRecord::productId, productId);
    }
    const ConfigHeroSkinShopRecord* GetConfigByDiscountProductId(std::string_view discountProductId) const {
        return Find(&ConfigHeroSkinShopRecord::discountProductId, discountProductId);
    }
    const ConfigHeroSkinShopRecord* GetConfigByHeroSkin(int heroSkin) const {
        return Find(&ConfigHeroSkinShopRecord::skinId, heroSkin);
    }
};

}  // namespace talvenor
