#pragma once

#include <string_view>

namespace talvenor {

class ClientDataPlayer;

/// Referrals, on the side of the invited player. Runs by itself.
struct Referral {
    /// Stores the invitation in a link that has opened the game, until the server accepts it.
    static void OnLink(std::string_view link);
    /// Tells the server about a stored invitation, if it counts for this player. Runs after the login, and
    /// when the account has been linked.
    static void UpdateInviterData(ClientDataPlayer& me);
};

}  // namespace talvenor
