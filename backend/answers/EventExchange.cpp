#include "Answers.h"
#include "ExchangeOffers.h"
#include "Owned.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/config/GameConfigManager.h"
#include "model/data/KeyEvent.h"
#include "model/events/Sigils.h"
#include "model/events/WorldBoss.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/shop/OfferEvents.h"

namespace talvenor::backend {
namespace {

/// Trades event items for an offer. This is possible until the event expires, even when no more items drop.
template <class Event>
EventExchangeItemResponse Trade(StoredPlayer& player, const EventExchangeItemRequest& request) {
    RequireEvent(player, request.eventType);
    auto event = player.Section<Event>();
    const auto reward = BuyOffer(player, event.listExchangeItem, event.Item(), event.Offers(), request.confId,
                                 request.quantity,
                                 {Error::EVENT_EXCHANGE_CONF_NOT_FOUND, Error::EVENT_EXCHANGE_LIMIT,
                                  Error::EVENT_EXCHANGE_NOT_ENOUGH_ITEM});
    player.SetSection(event);
    return {.giftPack = reward};
}

/// Trades sigils for an offer. Its price can be paid with sigils of several races.
EventExchangeItemResponse TradeSigils(StoredPlayer& player, const EventExchangeItemRequest& request) {
    RequireEvent(player, request.eventType);
    const ConfigExchangeItemLostSigil& table = *GameConfigManager::ConfigExchangeItemLostSigil;
    auto event = player.Section<EventLostSigil>();
    GiftPack reward =
        UseOffer(player, event.listExchangeItem, table, request.confId, request.quantity,
                 {Error::EVENT_LOST_SIGIL_CONF_NOT_FOUND, Error::EVENT_LOST_SIGIL_LIMIT_EXCHANGE,
                  Error::EVENT_LOST_SIGIL_NOT_ENOUGH_ITEM});
    const SigilPrice price(table.ItemRequired.Get(request.confId));
    if (request.quantity > price.AffordableCount(event))
        throw Refusal{Error::EVENT_LOST_SIGIL_NOT_ENOUGH_ITEM};
    price.Take(event, request.quantity);
    player.SetSection(event);
    return {.giftPack = Give(player, std::move(reward))};
}

EventExchangeItemResponse Exchange(StoredPlayer& player, const EventExchangeItemRequest& request) {
    if (request.eventType == GameEventType::Lost_Sigil) return TradeSigils(player, request);
    std::optional<EventExchangeItemResponse> answer;
    PlayerRecords::ForEach<KeyEvent, ExchangeEvent>([&]<class Place>(Place) {
        using Event = typename Place::Record;
        if (Event().Type() == request.eventType) answer = Trade<Event>(player, request);
    });
    if (!answer) throw Refusal{Error::EVENT_WRONG_TYPE};
    return *answer;
}

LunarEventMarkAsSeenDailyResponse MarkDailyLunarSeen(StoredPlayer& player,
                                                     const LunarEventMarkAsSeenDailyRequest& request) {
    player.Edit<EventLunar>([&](auto& event) {
        event.flagSeenDaily |= request.SeenDaily;
        event.flagSeenBossDaily |= request.SeendBossDaily;
    });
    return {};
}

const Answers answers(Exchange, MarkDailyLunarSeen);

}  // namespace
}  // namespace talvenor::backend
