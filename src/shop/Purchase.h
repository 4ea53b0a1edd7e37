#pragma once

#include <functional>
#include <memory>

#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
struct GiftPack;

/// Everything that costs real money goes one way: the player looks it over (PopupReviewPurchase), the store
/// takes the money and leaves a receipt, and the game server hands out what was paid for and takes the
/// receipt. If that is interrupted, the receipt waits for the next login: see PendingPurchases.
///
///     Purchase::Buy(product, Purchase::With(ClaimGemShopRequest{product}), [self = Ref(this)] {
///         if (self) self->Refresh(); });
namespace Purchase {

/// Gets null if the server has refused, or if the connection was lost.
using Granted = std::function<void(const std::shared_ptr<GiftPack>& reward)>;
/// Asks the server for the goods.
using Delivery = std::function<void(const Text& productId, const Granted& done)>;
/// Makes a delivery from one of the claims in OfferMessages.h. The product alone doesn't tell which, because
/// several offers may share it.
template <class Question>
Delivery With(Question claim);

/// Buys a product, shows what the player has got, and thanks him. Then `done` may redraw the screen.
void Buy(const Text& productId, Delivery claim, std::function<void()> done = {});

/// Claims what was paid for earlier, by looking up the product in the tables. Returns false if it isn't
/// there.
bool Claim(const Text& productId, const ClientDataPlayer& player, Granted done = {});

}  // namespace Purchase
}  // namespace talvenor
