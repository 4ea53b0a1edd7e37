#pragma once

#include <string_view>

namespace talvenor {

/// True if the player has such a ticket. One without a number of uses never runs out.
bool HasTicket(std::string_view itemId);

}  // namespace talvenor
