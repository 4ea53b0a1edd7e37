#pragma once

#include <functional>
#include <memory>

#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
struct GiftPack;

/// All purchases with real money take the same steps. The store takes the money and leaves a receipt. Then
/// the game server delivers the goods and takes the receipt. If this is interrupted, the receipt stays, and
/// the goods are delivered later: see PendingPurchases.
///
///     Purchase::Buy(product, Purchase::With(ClaimGemShopRequest{.productId = product}),
///                   [self = Ref(this)] { if (self) self->Refresh(); });
namespace Purchase {

/// Called with null if the server has refused, or if the connection was lost.
using Granted = std::function<void(const std::shared_ptr<GiftPack>& reward)>;
/// Asks the server for the goods.
using Delivery = std::function<void(const Text& productId, const Granted& done)>;
/// Makes a delivery from one of the claims in OfferMessages.h. The caller has to choose the claim, because
/// several offers may share a product.
template <class Question>
Delivery With(Question claim);

/// Buys a product, shows what the player has got, and thanks him. Then `done` may redraw the screen.
void Buy(const Text& productId, Delivery claim, std::function<void()> done = {});

/// Claims a product that was paid for earlier. Finds the right claim by itself, and returns false if there is
/// none.
bool Claim(const Text& productId, const ClientDataPlayer& player, Granted done = {});

}  // namespace Purchase
}  // namespace talvenor
