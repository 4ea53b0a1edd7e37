#pragma once

#include <string_view>

namespace talvenor {

/// Returns true if the player has a ticket of this kind. A ticket without a number of uses never runs out.
bool HasTicket(std::string_view itemId);

}  // namespace talvenor
