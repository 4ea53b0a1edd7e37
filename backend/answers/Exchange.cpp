#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "config/ConfigExchangeItem.h"
#include "config/GameConfigManager.h"
#include "data/SyncEntityName.h"
#include "events/ItemEvents.h"
#include "foundation/UtcTime.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/ItemMessages.h"
#include "shop/GiftPack.h"
#include "social/clan/ClanWar.h"

namespace talvenor::backend {

/// Prestige for what the clan's store has. Each offer can be taken so often a month.
static ExchangeItemResponse Exchange(StoredPlayer& player, const ExchangeItemRequest& request) {
    const ConfigExchangeItemSingle& table = *GameConfigManager::ConfigExchangeItemPrestige;
    const auto* offer = table.GetConfigByItemId(request.confId);
    if (!request.IsValid() || request.itemType != ItemRewardType::PRESTIGE || !offer ||
        offer->stageRequired > player.Statistic("stage"))
        throw Refusal{NetAPIErrorCode::WRONG_REQUEST};

    auto war = player.Section<PlayerClanWar>(SyncEntityName::CLAN_WAR);
    if (war.timeResetExchange <= UtcTime::Now()) {
        war.listExchanged.clear();
        war.timeResetExchange = UtcTime::NextMonth();
    }
    auto used =
        std::ranges::find_if(war.listExchanged, [&](const auto& one) { return one->id == offer->id; });
    if (used == war.listExchanged.end()) {
        war.listExchanged.push_back(std::make_shared<ExchangeItem>(ExchangeItem{.id = offer->id}));
        used = war.listExchanged.end() - 1;
    }
    if (request.quantity > offer->maxCanExchange - (*used)->numExchanged)
        throw Refusal{NetAPIErrorCode::ITEM_NOT_ENOUGH_QUANTITY};
    (*used)->numExchanged += request.quantity;
    player.SetSection(SyncEntityName::CLAN_WAR, war);

    Use(player, "PRESTIGE", table.ItemRequired.Get(offer->id) * request.quantity,
        NetAPIErrorCode::ITEM_NOT_ENOUGH_QUANTITY);
    auto reward = std::make_shared<GiftPack>();
    reward->AddItem(offer->itemId, offer->quantity * request.quantity);
    player.Grant(*reward);
    return {.giftPack = reward};
}

static const Answers answers(Exchange);

}  // namespace talvenor::backend
