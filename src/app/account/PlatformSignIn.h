#pragma once

#include <functional>

#include "engine/values/Text.h"

namespace talvenor {

class PFProfile;
enum class GameAuthType : int;

/// Lets players log in with the accounts that they have at other companies. `done` gets true on success. Some
/// failures show a message.
struct PlatformSignIn {
    using Done = std::function<void(bool)>;

    /// Links the company's account to the current account, so that the player can log in with it, too.
    static void LinkAccount(GameAuthType company, const Text& currentPlayFabId, Done done);
    /// Switches the device to the account that is linked to the company's account.
    static void SwitchAccount(GameAuthType company, const Text& currentPlayFabId, Done done);
    /// Links the company's account. If it already leads to another account of the game, the player may switch
    /// to that one.
    static void Connect(GameAuthType company, Done done);

    /// Notes in the player's profile that a company's account or an e-mail address is linked, and tells the
    /// server.
    static void MarkLinked(bool PFProfile::*isLinked);

    /// Returns whether players can sign in at the company on this device.
    static bool IsOffered(GameAuthType company);
};

}  // namespace talvenor
