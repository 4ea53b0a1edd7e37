#pragma once

#include "model/shop/StoreOffer.h"

namespace talvenor {

class RequestSender;
class Label;
class UIDialog;

/// Buys the offers of the stores.
namespace StorePurchase {

/// Writes the price with the icon of its currency, in red if the player can't pay it.
void ShowPrice(Label& label, const StoreOffer& offer);
/// Returns false if the store has replaced the offer.
bool IsStillThere(const StoreOffer& offer);
/// Handles the buy button of `dialog`. Buys the offer, shows the reward and closes the dialog, or tells the
/// player why he can't buy it. A signal tells the store about the purchase.
void Buy(const StoreOffer& offer, UIDialog& dialog, RequestSender& ask);

}  // namespace StorePurchase
}  // namespace talvenor
