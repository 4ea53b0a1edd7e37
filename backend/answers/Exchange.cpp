#include "Answers.h"
#include "ExchangeOffers.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ItemMessages.h"
#include "model/social/ClanWar.h"

namespace talvenor::backend {

/// Exchanges prestige for offers of the clan's store, each up to a monthly limit.
static ExchangeItemResponse Exchange(StoredPlayer& player, const ExchangeItemRequest& request) {
    if (request.itemType != ItemRewardType::PRESTIGE) throw Refusal{Error::WRONG_REQUEST};
    auto war = player.Section<PlayerClanWar>();
    const auto reward =
        BuyOffer(player, war.listExchanged, "PRESTIGE", *GameConfigManager::ConfigExchangeItemPrestige,
                 request.confId, request.quantity,
                 {Error::WRONG_REQUEST, Error::ITEM_NOT_ENOUGH_QUANTITY, Error::ITEM_NOT_ENOUGH_QUANTITY});
    war.timeResetExchange = UtcTime::NextMonth();
    player.SetSection(war);
    return {.giftPack = reward};
}

static const Answers answers(Exchange);

static const PeriodicUpdate anew("prestige offers", MonthOf, [](StoredPlayer& player) {
    auto war = player.Section<PlayerClanWar>();
    if (war.listExchanged.empty()) return;
    war.listExchanged.clear();
    player.SetSection(war);
});

}  // namespace talvenor::backend
