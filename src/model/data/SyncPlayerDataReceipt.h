#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct GiftPack;

/// What the game server sends of a player's data, such as its changes.
struct SyncPlayerDataReceipt {
    Map<Text, int> Currency;                        // new balances
    Map<Text, int> Statistic;                       // new values
    Map<int, Text> JsonEntities;                    // records, by SyncEntityName
    List<Text> JsonUpdateItems;                     // item instances, added or replaced
    List<Text> RevokeItems;                         // ids of item instances
    List<std::shared_ptr<GiftPack>> ServerRewards;  // to be shown
    Text customData;                                // in a receipt about another player: the clan's name
    Text playerId;                                  // whose data it is; may be empty
};

struct TempInventoryItem {
    Text ItemId, ItemInstanceId;
    int RemainingUses = 0;
    Map<Text, Text> CustomData;
};

}  // namespace talvenor
