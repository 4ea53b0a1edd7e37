#pragma once

#include <string_view>

namespace talvenor {

class ClientDataPlayer;

/// The side of those who were invited: the server learns whose link they have followed, and later rewards
/// both. What it takes happens by itself after the login and after battles.
struct Referral {
    /// A link has led to the game. If it is an invitation, it waits on the device for the next login.
    static void OnLink(std::string_view link);
    /// Tells the server about an invitation that waits. Comes after the login, and when the account has been
    /// linked.
    static void UpdateInviterData(ClientDataPlayer& me);
};

}  // namespace talvenor
