#pragma once

#include "engine/describe/Enum.h"
#include "engine/values/Text.h"
#include "model/heroes/ERace.h"

namespace talvenor {

struct PFShopBarrackData;
struct PFShopChallengerData;
struct PFShopClanData;
struct PFShopDailyDealData;
struct PFShopDungeonNode;
struct PFShopTournamentData;

/// Stores that take currencies of the game, not money.
ENUM(StoreType, int, NONE, DAILY_DEAL, BARRACK, TOURNAMENT, CHALLENGER, CLAN, DUNGEON)

/// An item in such a store, with the price that the player pays.
struct StoreOffer {
    StoreType store{};
    int idx = 0;  // its place in the store
    Text itemId;
    int quantity = 0, price = 0;
    float saleOff = 0;  // the discount that the store shows, 0 to 1
    Text currency;      // "GE"
    ERace race{};       // the race bonus of a gear

    StoreOffer() = default;
    StoreOffer(const PFShopDailyDealData& deal, int idx);
    StoreOffer(const PFShopBarrackData& deal, int idx);
    StoreOffer(const PFShopTournamentData& deal, int idx);
    StoreOffer(const PFShopChallengerData& deal, int idx);
    StoreOffer(const PFShopClanData& deal, int idx);
    StoreOffer(const PFShopDungeonNode& deal, int idx);
};

}  // namespace talvenor
