#pragma once

#include "StoredPlayer.h"
#include "model/events/ItemEvents.h"

namespace talvenor {
class ConfigExchangeItem;
class ConfigExchangeItemSingle;
}  // namespace talvenor

namespace talvenor::backend {

/// What is refused, with the errors that the client of each exchange knows.
struct ExchangeErrors {
    int unknownOffer, limit, price;
};

/// What an offer gives, several times at once. `used` counts how often the player has taken each.
GiftPack CountOffer(const StoredPlayer& player, ExchangeItems& used, const ConfigExchangeItem& table,
                    int offer, int times, ExchangeErrors errors);
/// Trades items for it.
std::shared_ptr<GiftPack> TakeOffer(StoredPlayer& player, ExchangeItems& used, std::string_view item,
                                    const ConfigExchangeItemSingle& table, int offer, int times,
                                    ExchangeErrors errors);

}  // namespace talvenor::backend
