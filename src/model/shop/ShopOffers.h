#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct CustomItemReward;

/// An offer of several items, some of which the player may have to choose.
struct PFShopCustomOffer {
    Text catalogId;
    int numAvailable = 0;                                 // purchases left
    List<std::shared_ptr<CustomItemReward>> itemRewards;  // an empty itemId: still to be chosen
};

/// The custom offers of the day, week and month, by number.
struct ShopCustomOffer {
    Map<int, std::shared_ptr<PFShopCustomOffer>> dailyOffers, weeklyOffers, monthlyOffers;
    int countRefreshDailyOffer = 0;  // refreshes left
    DateTime timeResetDailyOffer, timeResetWeeklyOffer, timeResetMonthlyOffer;
};

struct ShopDungeonCustomOffer {
    std::shared_ptr<PFShopCustomOffer> customOfferPack = std::make_shared<PFShopCustomOffer>();
    DateTime expiredAt;
    bool bought = false;
};

struct ShopDungeonPersonalCustom {
    Map<int, std::shared_ptr<ShopDungeonCustomOffer>> listCustomOfferPack = kEmpty;  // by pack
    bool isFirstInit = false;
    int nextShowUp = 0;

    bool HasAnyActive() const;
};

struct ShopPersonalOffer {
    int shopId = 0;
    DateTime expiredAt;
    bool bought = false;
};

struct ShopPersonalOffers {
    List<std::shared_ptr<ShopPersonalOffer>> offers = kEmpty;
    DateTime LastPurchase;
};

/// A gift for players who have spent enough money, such as the one for the first purchase.
struct FirstPurchaseOffer {
    DateTime activeAt;       // when the player had spent enough; unset before that
    DateTime claimAt;        // when the reward was claimed; unset before that
    bool canActive = false;  // whether it may be shown
    bool seem = false;       // whether the player has seen it at the merchant

    bool IsActive() const { return activeAt > DateTime(); }
    bool IsClaimed() const { return claimAt > DateTime(); }
};

struct ShopLoginOffer {
    DateTime showAt;
    int limitShowUp = 0;  // how often it was shown
    DateTime expiredAt;
    bool isLastTimeInPeriod = false;
};

struct ShopSkinOffer {
    List<int> seenSkinIds = kEmpty;
};

}  // namespace talvenor
