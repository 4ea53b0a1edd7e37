#pragma once

#include <functional>
#include <string_view>

namespace talvenor {

/// Shows what a request has brought even if its answer never came, because the connection was lost. It then
/// compares what the player owns now with what the player owned before the last request. If the request has a
/// price, this works even if the game was closed.
struct PendingReward {
    /// Stores what the player owns. Call it before the request. `code` is the currency or item that pays the
    /// price; without one, the request costs nothing of what it brings. Call the result when the player sees
    /// the reward, or if the server has refused the request. A later request is still awaited then.
    static std::function<void()> Begin(std::string_view code = "", int price = 0);
    /// Shows the reward of an interrupted request. Returns false if there is nothing to show. Call it after a
    /// login.
    static bool Settle();
};

}  // namespace talvenor
