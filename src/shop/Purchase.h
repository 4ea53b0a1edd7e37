#pragma once

#include <functional>
#include <memory>

#include "engine/values/Text.h"

namespace talvenor {

class ClientDataPlayer;
struct GiftPack;

/// Everything that costs real money goes one way: the player looks it over (PopupReviewPurchase), the store
/// takes the money and leaves a receipt, and the game server hands out what was paid for and takes the
/// receipt. Where that is cut off, the receipt waits for the next login: see PendingPurchases.
///
///     Purchase::Buy(product, Purchase::With(ClaimGemShopRequest{product}), [self = Ref(this)] {
///         if (self) self->Refresh(); });
namespace Purchase {

/// Null when the server has refused, or the line was cut.
using Granted = std::function<void(const std::shared_ptr<GiftPack>& reward)>;
/// Asks the server for the goods.
using Delivery = std::function<void(const Text& productId, const Granted& done)>;
/// One of the claims in OfferMessages.h. Several offers may share a product, so each says its own.
template <class Question>
Delivery With(Question claim);

/// Shows the player what he has got, and thanks him; then the screen may draw itself anew.
void Buy(const Text& productId, Delivery claim, std::function<void()> done = {});

/// For what was paid for earlier: asks for what stands in the tables under a product. False when that is
/// nothing.
bool Claim(const Text& productId, const ClientDataPlayer& player, Granted done = {});

}  // namespace Purchase
}  // namespace talvenor
