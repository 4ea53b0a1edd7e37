#pragma once

#include <string_view>

namespace talvenor::backend {

struct StoredPlayer;

// What was paid for and not handed out yet lies among the player's items, under the product's id.

void LeaveReceipt(StoredPlayer& player, std::string_view productId);
/// For whatever hands it out: takes the receipt, and counts what the player has spent. Refused without one.
void TakeReceipt(StoredPlayer& player, std::string_view productId);

}  // namespace talvenor::backend
