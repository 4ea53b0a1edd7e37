#pragma once

#include "foundation/UtcTime.h"
#include "model/data/KeyShop.h"
#include "model/data/PFStatistic.h"
#include "model/data/StatisticName.h"
#include "model/data/SyncEntityName.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/StoreMessages.h"
#include "model/rules/GameFormula.h"
#include "model/shop/ShopStores.h"
#include "model/shop/StoreOffer.h"

// How the stores differ: where each keeps its offers, and its requests. Both the screen of a store and the
// backend use this.
namespace talvenor {

template <class ShopType, auto Slots, auto InKeyShop, auto BoughtMask, class BuyType, class RefreshType>
struct StoreParts {
    using Shop = ShopType;
    using Buy = BuyType;
    using Refresh = RefreshType;
    static constexpr auto kSlots = Slots;        // what it offers
    static constexpr auto kShop = InKeyShop;     // in the player's data
    static constexpr auto kBought = BoughtMask;  // a bit for each slot

    static DateTime Until(const Shop& shop) { return shop.timeNextRefresh; }
    static void SetUntil(Shop& shop, DateTime until) { shop.timeNextRefresh = until; }
    /// Returns the number of refreshes paid for today, or null if that doesn't change RefreshPrice. That
    /// price is in gems.
    static int* Refreshes(Shop&) { return nullptr; }
};

template <StoreType>
struct StoreKind;

template <>
struct StoreKind<StoreType::DAILY_DEAL>
    : StoreParts<ShopDailyDeal, &ShopDailyDeal::l, &KeyShop::dailyDeal, &PFStatistic::DailyDeal,
                 BuyShopDailyDealRequest, RefreshShopDailyDealRequest> {
    static constexpr StatisticName kStatistic = "dailyDeal";
    static constexpr const char* kRefreshed = "refresh_daily_deal";
    static constexpr int kEntity = SyncEntityName::SHOP_DAILY_DEAL,
                         kSoldOut = NetAPIErrorCode::ITEM_DAILY_DEAL_BOUGHT,
                         kUnknown = NetAPIErrorCode::ITEM_DAILY_DEAL_NOT_FOUND;
    static DateTime Until(const Shop& shop) {
        return UtcTime::ConvertFromUnixTimestamp(static_cast<double>(shop.t));
    }
    static void SetUntil(Shop& shop, DateTime until) { shop.t = UtcTime::ConvertToUnixTimestamp(until); }
    static int RefreshPrice(const Shop& shop) { return GameFormula::GetGemCostRefreshDailyDeal(100, shop.c); }
    static int* Refreshes(Shop& shop) { return &shop.c; }
};

template <>
struct StoreKind<StoreType::BARRACK>
    : StoreParts<ShopBarrack, &ShopBarrack::l, &KeyShop::barrack, &PFStatistic::Barrack,
                 BuyShopBarrackRequest, RefreshShopBarrackRequest> {
    static constexpr StatisticName kStatistic = "barrack";
    static constexpr const char* kRefreshed = "refresh_barrack";
    static constexpr int kEntity = SyncEntityName::SHOP_BARRACK,
                         kSoldOut = NetAPIErrorCode::ITEM_BARRACK_BOUGHT,
                         kUnknown = NetAPIErrorCode::ITEM_BARRACK_NOT_FOUND;
    static int RefreshPrice(const Shop&) { return GameFormula::GemCostRefreshBarrack; }
    static DateTime Until(const Shop& shop) {
        return shop.timeNextRefresh.Year() >= 2020
                   ? shop.timeNextRefresh
                   : UtcTime::ConvertFromUnixTimestamp(static_cast<double>(shop.t));
    }
};

template <>
struct StoreKind<StoreType::TOURNAMENT>
    : StoreParts<ShopTournament, &ShopTournament::data, &KeyShop::tournament, &PFStatistic::TournamentStore,
                 BuyShopTournamentRequest, RefreshShopTournamentRequest> {
    static constexpr StatisticName kStatistic = "tournament_store";
    static constexpr const char* kRefreshed = "refresh_tournament_store";
    static constexpr int kEntity = SyncEntityName::SHOP_TOURNAMENT,
                         kSoldOut = NetAPIErrorCode::ITEM_TOURNAMENT_BOUGHT,
                         kUnknown = NetAPIErrorCode::ITEM_TOURNAMENT_NOT_FOUND;
    static int RefreshPrice(const Shop&) { return GameFormula::GemCostRefreshTournamentStore; }
};

template <>
struct StoreKind<StoreType::CHALLENGER>
    : StoreParts<ShopChallenger, &ShopChallenger::data, &KeyShop::challenger, &PFStatistic::ChallengerStore,
                 BuyShopChallengerRequest, RefreshShopChallengerRequest> {
    static constexpr StatisticName kStatistic = "challenger_store";
    static constexpr const char* kRefreshed = "refresh_challenger_store";
    static constexpr int kEntity = SyncEntityName::SHOP_CHALLENGER,
                         kSoldOut = NetAPIErrorCode::ITEM_CHALLENGER_BOUGHT,
                         kUnknown = NetAPIErrorCode::ITEM_CHALLENGER_NOT_FOUND;
    static int RefreshPrice(const Shop&) { return GameFormula::GemCostRefreshChallengerStore; }
};

template <>
struct StoreKind<StoreType::CLAN>
    : StoreParts<ShopClan, &ShopClan::data, &KeyShop::clan, &PFStatistic::ClanStore, BuyShopClanRequest,
                 RefreshShopClanRequest> {
    static constexpr StatisticName kStatistic = "clan_store";
    static constexpr const char* kRefreshed = "refresh_clan_store";
    static constexpr int kEntity = SyncEntityName::SHOP_CLAN, kSoldOut = NetAPIErrorCode::ITEM_CLAN_BOUGHT,
                         kUnknown = NetAPIErrorCode::ITEM_CLAN_NOT_FOUND;
    static int RefreshPrice(const Shop& shop) {
        return GameFormula::GetGemCostRefreshDailyDeal(100, shop.countRefreshInDay);
    }
    static int* Refreshes(Shop& shop) { return &shop.countRefreshInDay; }
};

}  // namespace talvenor
