#pragma once

#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A growth pack of a hero.
struct PackageInfo {
    int id = 0;
    Text icon;
    int t = 0, d = 0;  // the tier and division that the hero needs
    Map<Text, int> r;  // items and their amounts
    int minVipRequired = 0, maxVipRequired = 0;
    Text packageId;  // in the store, when it is sold
    int limit = 0;   // how often it can be bought
    int vipPoint = 0;
};

/// An item of the daily deals.
struct ShopDailyDealItemData {
    Text itemId;
    int rarity = 0;
    int quantity = 0;
    int gem = 0, gold = 0;  // the price before the discount
    float saleOff = 0;      // the discount, 0 to 1
};

}  // namespace talvenor
