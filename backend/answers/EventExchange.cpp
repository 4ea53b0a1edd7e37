#include "Answers.h"
#include "ExchangeOffers.h"
#include "config/ConfigEvent.h"
#include "config/GameConfigManager.h"
#include "data/SyncEntityName.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/EventMessages.h"
#include "shop/GiftPack.h"

namespace talvenor::backend {
namespace {

using Error = NetAPIErrorCode;

/// The trade goes on when nothing drops any more, until the event expires.
template <class Event>
EventExchangeItemResponse Trade(StoredPlayer& player, const EventExchangeItemRequest& request, int entity,
                                std::string_view item, const ConfigExchangeItemSingle& table) {
    if (!ConfigEvent::IsEventPlayerActive(request.eventType, player.Statistic("stage")))
        throw Refusal{Error::EVENT_INACTIVE};
    auto event = player.Section<Event>(entity);
    const auto reward =
        TakeOffer(player, event.listExchangeItem, item, table, request.confId, request.quantity,
                  {Error::EVENT_EXCHANGE_CONF_NOT_FOUND, Error::EVENT_EXCHANGE_LIMIT,
                   Error::EVENT_EXCHANGE_NOT_ENOUGH_ITEM});
    player.SetSection(entity, event);
    return {.giftPack = reward};
}

EventExchangeItemResponse Exchange(StoredPlayer& player, const EventExchangeItemRequest& request) {
    using Tables = GameConfigManager;
    switch (request.eventType) {
        case GameEventType::Treasure_Hunter:
            return Trade<EventTreasureHunter>(player, request, SyncEntityName::EVENT_TREASURE_HUNTER,
                                              "DUNGEON_TREASURE", *Tables::ConfigExchangeItemTreasureHunter);
        case GameEventType::Halloween:
            return Trade<EventHalloween>(player, request, SyncEntityName::EVENT_HALLOWEEN, "PUMPKIN",
                                         *Tables::ConfigExchangeItemHalloween);
        case GameEventType::Lunar:
            return Trade<EventLunar>(player, request, SyncEntityName::EVENT_LUNAR, "GOLD_INGOT",
                                     *Tables::ConfigExchangeItemLunar);
        default:
            throw Refusal{Error::EVENT_WRONG_TYPE};
    }
}

LunarEventMarkAsSeenDailyResponse MarkLunar(StoredPlayer& player,
                                            const LunarEventMarkAsSeenDailyRequest& request) {
    auto event = player.Section<EventLunar>(SyncEntityName::EVENT_LUNAR);
    event.flagSeenDaily |= request.SeenDaily;
    event.flagSeenBossDaily |= request.SeendBossDaily;
    player.SetSection(SyncEntityName::EVENT_LUNAR, event);
    return {};
}

const Answers answers(Exchange, MarkLunar);

}  // namespace
}  // namespace talvenor::backend
