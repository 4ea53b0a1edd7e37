#pragma once

#include "model/shop/StoreOffer.h"

namespace talvenor {

class Asking;
class Label;
class UIDialog;

/// How the player buys what a store offers.
namespace StorePurchase {

/// Writes the price with the icon of its currency, in red if the player can't pay it.
void ShowPrice(Label& label, const StoreOffer& offer);
/// False once the store has put something else in its place.
bool IsStillThere(const StoreOffer& offer);
/// Does everything for the buy button of `dialog`: says what is missing, or buys, shows what came and closes
/// the dialog. A message tells the store.
void Buy(const StoreOffer& offer, UIDialog& dialog, Asking& ask);

}  // namespace StorePurchase
}  // namespace talvenor
