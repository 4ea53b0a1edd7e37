#pragma once

#include "model/shop/StoreOffer.h"

namespace talvenor {

class Asking;
class Label;
class UIDialog;

/// How the player buys what a store offers.
namespace StorePurchase {

/// With the icon of its currency, and in red when the player can't pay it.
void ShowPrice(Label& label, const StoreOffer& offer);
/// False once the store has put something else in its place.
bool IsStillThere(const StoreOffer& offer);
/// All that the button of a dialog does: says what is missing, or buys, shows what came and closes it. The
/// store is told by its message.
void Buy(const StoreOffer& offer, UIDialog& dialog, Asking& ask);

}  // namespace StorePurchase
}  // namespace talvenor
