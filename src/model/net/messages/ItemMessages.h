#pragma once

#include <memory>

#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/items/ItemConsumableType.h"
#include "model/items/ItemRewardType.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct GiftPack;

COMMANDS(Item, USE_ITEM_CONSUMABLE = 500, USE_ITEM_CHOICE_CHEST = 502, EXCHANGE_ITEM = 1020)

struct UseItemConsumableRequest
    : Request<NetAPICommand::USE_ITEM_CONSUMABLE, struct UseItemConsumableResponse> {
    ItemConsumableType itemType{};
    int quantity = 0;
    int idxRace = 0;  // for cards that give a choice; counted as in SwitchRaceRequest
};
struct UseItemConsumableResponse : Response<UseItemConsumableRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

/// Opens chests that let the player choose their content. Names one choice, or several with their counts.
struct UseItemChoiceChestRequest
    : Request<NetAPICommand::USE_ITEM_CHOICE_CHEST, struct UseItemChoiceChestResponse> {
    Text itemId, itemChoiceId;
    Map<Text, int> itemChoices;
};
struct UseItemChoiceChestResponse : Response<UseItemChoiceChestRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct ExchangeItemRequest : Request<NetAPICommand::EXCHANGE_ITEM, struct ExchangeItemResponse> {
    ItemRewardType itemType{};
    int confId = 0, quantity = 0;

    bool IsValid() const { return quantity > 0; }
};
struct ExchangeItemResponse : Response<ExchangeItemRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

}  // namespace talvenor
