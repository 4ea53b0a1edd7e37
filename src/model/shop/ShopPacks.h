#pragma once

#include <algorithm>
#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/shop/MerchantShopType.h"

namespace talvenor {

/// What was bought in one section of the merchant.
struct ShopBeginnerPack {
    Map<int, int> boughtProduct = kEmpty;  // how often each pack was bought, by its id
    DateTime expiredAt;                    // end of the period; unset: none
    DateTime LastPurchase;
    bool showAdvancePack = true;

    int GetBoughtCount(int pack) const { return boughtProduct.Get(pack); }
    void IncreaseBought(int pack) { ++boughtProduct[pack]; }
    void UpdateTimePurchase(DateTime time) { LastPurchase = time; }
    void MakeNewSession(DateTime expired) {
        boughtProduct = kEmpty;
        expiredAt = expired;
    }
};

/// What the player was about to buy, so that an unclaimed purchase finds its pack.
struct BoughtLimitOfferDestiny {
    Map<int, int> merchantShop = kEmpty;      // by product: a MerchantShopType
    Map<int, int> merchantShopItem = kEmpty;  // by product: the pack
    DateTime LastPurchase;

    struct LimitOfferDestiny {
        MerchantShopType MerchantType{};  // NONE when nothing is known
        int MerchantItemId = 0;
    };
    LimitOfferDestiny GetMerchantShopType(int product) const {
        return {static_cast<MerchantShopType>(merchantShop.Get(product)), merchantShopItem.Get(product)};
    }
    void Set(int product, MerchantShopType shop, int pack) {
        merchantShop[product] = static_cast<int>(shop);
        merchantShopItem[product] = pack;
    }
    void Remove(int product) {
        merchantShop.Remove(product);
        merchantShopItem.Remove(product);
    }
    void UpdateTimePurchase(DateTime time) { LastPurchase = time; }
};

/// Growth packs by hero.
struct ShopHeroGrowthPack {
    Map<Text, int> FreePackInfo = kEmpty;              // claimed ones; the id of a pack is its bit
    Map<Text, Map<int, int>> BoughtPackInfo = kEmpty;  // times bought by pack
    DateTime LastPurchased;

    bool IsClaimedFreePack(std::string_view hero, int pack) const {
        return (FreePackInfo.Get(hero) & pack) != 0;
    }
    void SetUpClaimFreePack(const Text& hero, int pack) { FreePackInfo[hero] |= pack; }
    /// Returns how often a pack can still be bought. The first purchase is always possible.
    int Left(std::string_view hero, int pack, int limit) const {
        const int bought = BoughtPackInfo.Get(hero).Get(pack);
        return std::max(limit - bought, bought == 0 ? 1 : 0);
    }
    void SetUpClaimBoughtPack(const Text& hero, int pack) { ++BoughtPackInfo[hero][pack]; }
};

struct ShopHeroGrowthCustom {
    Text hero;  // the hero that the player has chosen
    Map<Text, Map<int, int>> BoughtPackInfo = kEmpty;
    DateTime LastPurchased;

    bool IsLockedHero() const { return !hero.empty(); }
    int Left(std::string_view hero, int pack, int limit) const {
        return std::max(limit - BoughtPackInfo.Get(hero).Get(pack), 0);
    }
    void SetUpClaimBoughtPack(const Text& hero, int pack) { ++BoughtPackInfo[hero][pack]; }
};

struct GemShop {
    int boughtProduct = 0;  // a bit for each pack
    DateTime LastPurchase;

    bool IsBought(int pack) const { return (boughtProduct & pack) != 0; }
    void SetBoughtProduct(int pack) { boughtProduct |= pack; }
    void UpdateTimePurchase(DateTime time) { LastPurchase = time; }
};

/// Gems for watching an advertisement.
struct FreeGem {
    DateTime CanClaimAt;
    int ClaimCount = 0;
    bool reset = false;
};

struct ShopSubscription {
    Text productId;
    bool isSubscribe = false;
    DateTime ExpiredAt, LastPurchased;

    bool IsSubscribed() const;
};

struct ShopInvestment {
    int claimed = 0;  // rows of the table; the id of a row is its bit
    DateTime ExpiredAt;
    bool bought = false;
    int activeCount = 0;
    bool activeAfterExpired = false;
    DateTime LastPurchase;
    bool isUnlimited = false;

    bool IsClaimedRecord(int row) const { return (claimed & row) != 0; }
};

struct MonthlyCardReward {
    int Id = 0;
    DateTime ExpiredAt, LastClaimedAt;
    int sendRemind = 0;
};

struct MonthlyCardRewards {
    static constexpr int kDays = 30;  // that a card runs

    List<std::shared_ptr<MonthlyCardReward>> BoughtCards = kEmpty;
};

}  // namespace talvenor
