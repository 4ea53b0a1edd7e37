#pragma once

#include <string_view>

namespace talvenor {

/// Whether the player has a ticket of that kind. One without a number of uses never runs out.
bool HasTicket(std::string_view itemId);

}  // namespace talvenor
