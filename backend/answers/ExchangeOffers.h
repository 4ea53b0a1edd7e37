#pragma once

#include "StoredPlayer.h"
#include "events/ItemEvents.h"

namespace talvenor {
class ConfigExchangeItemSingle;
}

namespace talvenor::backend {

/// What is refused, with the errors that the client of each exchange knows.
struct ExchangeErrors {
    int unknownOffer, limit, price;
};

/// Trades items for an offer, several times at once. `used` counts how often the player has taken each.
std::shared_ptr<GiftPack> TakeOffer(StoredPlayer& player, ExchangeItems& used, std::string_view item,
                                    const ConfigExchangeItemSingle& table, int offer, int times,
                                    ExchangeErrors errors);

}  // namespace talvenor::backend
