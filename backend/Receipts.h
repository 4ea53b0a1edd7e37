#pragma once

#include <string_view>

#include "model/items/GiftPack.h"

namespace talvenor::backend {

struct StoredPlayer;

// A receipt is an item with the product's id. The player has it until the product is handed out.

void AddReceipt(StoredPlayer& player, std::string_view productId);
/// Takes the receipt of a product that is about to be handed out, and adds its price to what the player has
/// spent. Returns what a pack or gems held when the player paid, and nothing for other products. Throws a
/// Refusal if there is no receipt, or no such product.
GiftPack RedeemReceipt(StoredPlayer& player, std::string_view productId);

}  // namespace talvenor::backend
