#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

struct GearRaceBonus;

// Slots of the stores. saleOff is the part of the price that is taken off, 0 to 1.

struct PFShopDailyDealData {
    Text itemId;
    int quantity = 0, gemCost = 0;
    int goldCost = 0;  // 0: sold for gems
    float saleOff = 0;
};

struct PFShopBarrackData {
    Text itemId;
    int quantity = 0, heroCoinRequired = 0;
};

struct PFShopTournamentData {
    Text itemId;
    int quantity = 0, gladiatorCoinRequired = 0;
};

struct PFShopChallengerData {
    Text itemId;
    int quantity = 0, challengerCoinRequired = 0;
    float saleOff = 0;  // only shown: the price already includes it
};

struct PFShopClanData {
    Text itemId;
    int quantity = 0, clanCoinRequired = 0;
    std::shared_ptr<GearRaceBonus> gearRaceBonus;
    float saleOff = 0;
};

// What each store offers until its next refresh.

struct ShopDailyDeal {
    List<std::shared_ptr<PFShopDailyDealData>> l;
    int64_t t = 0;  // next refresh in Unix seconds
    int c = 0;      // refreshes today
};

struct ShopBarrack {
    List<std::shared_ptr<PFShopBarrackData>> l;
    int64_t t = 0;  // next refresh in Unix seconds; only used while timeNextRefresh is before 2020
    DateTime timeNextRefresh;
};

struct ShopTournament {
    List<std::shared_ptr<PFShopTournamentData>> data;
    DateTime timeNextRefresh;
    int countBuyTicket = 0;
};

struct ShopChallenger {
    List<std::shared_ptr<PFShopChallengerData>> data;
    DateTime timeNextRefresh;
};

struct ShopClan {
    List<std::shared_ptr<PFShopClanData>> data;
    DateTime timeNextRefresh;
    int countRefreshInDay = 0;
};

}  // namespace talvenor
