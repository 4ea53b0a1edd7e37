#pragma once

#include <string_view>

namespace talvenor {

class ClientDataPlayer;

/// Referrals, on the side of the invited player: tells the server whose link he has followed, and later asks
/// for the reward of both. Runs by itself after the login and after battles.
struct Referral {
    /// Call this when a link has opened the game. An invitation is stored on the device until the server
    /// accepts it.
    static void OnLink(std::string_view link);
    /// Tells the server about a stored invitation. Runs after the login, and when the account has been
    /// linked.
    static void UpdateInviterData(ClientDataPlayer& me);
};

}  // namespace talvenor
