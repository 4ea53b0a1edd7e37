#pragma once

#include "StoredPlayer.h"
#include "model/events/ItemEvents.h"

namespace talvenor {
class ConfigExchangeItem;
class ConfigExchangeItemSingle;
}  // namespace talvenor

namespace talvenor::backend {

/// The errors that the client expects from an exchange.
struct ExchangeErrors {
    int unknownOffer, limit, price;
};

/// Returns what an offer gives, `times` over, and counts it in `used`, which holds how often the player has
/// taken each offer.
GiftPack UseOffer(const StoredPlayer& player, ExchangeItems& used, const ConfigExchangeItem& table, int offer,
                  int times, ExchangeErrors errors);
/// Does the same, but also takes the price from the player's items, and grants the reward.
std::shared_ptr<GiftPack> BuyOffer(StoredPlayer& player, ExchangeItems& used, std::string_view item,
                                   const ConfigExchangeItemSingle& table, int offer, int times,
                                   ExchangeErrors errors);

}  // namespace talvenor::backend
