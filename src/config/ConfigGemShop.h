/*
 * Describes the gem packs and hero skins on sale and finds them by number, store product or skin.
 * Both kinds can be sold at a discount, but in different ways: a discounted gem pack is a row of
 * its own that names its full-price partner, while a skin keeps both products and both prices in
 * one row.
 */
#pragma once

#include "config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigGemShopRecord {
    int id = 0;
    std::string productId;  // in the store
    std::string displayName, description, icon, price;
    int gemReward = 0, vipExp = 0;
    int discountPercent = 0;          // 50: a pack at half the price
    std::string discountPackRelated;  // the store's id of the pack at its full price
};

// Keyed by the store's product id, so a purchase leads straight to its row.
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
    // Pointers to rows that the table holds, not copies; replaced rows call for a rebuild.
    Packs gemShopRecords_, gemShopDiscountRecords_;
};

/// A skin for sale, at its price or at a discount.
struct ConfigHeroSkinShopRecord {
    int id = 0;
    std::string productId, discountProductId;
    int skinId = 0;
    // Prices are texts for display, not numbers to calculate with.
    std::string price, priceDiscount;
    std::string alias, displayName, description;
    int vipPoint = 0, vipPointDiscount = 0;
    // The getters below don't look at this, so a caller must check it before offering the skin.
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
    // Takes the skin's number, which is not the row's id that GetConfigById expects.
    const ConfigHeroSkinShopRecord* GetConfigByHeroSkin(int heroSkin) const {
        return Find(&ConfigHeroSkinShopRecord::skinId, heroSkin);
    }
};

}  // namespace talvenor
