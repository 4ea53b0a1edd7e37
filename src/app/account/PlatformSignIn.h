#pragma once

#include <functional>

#include "engine/values/Text.h"

namespace talvenor {

class PFProfile;
enum class GameAuthType : int;

/// Lets players log in with the accounts that they have at other companies. `done` is told whether it has
/// worked. If the player can do something about a failure, a message has said so.
struct PlatformSignIn {
    using Done = std::function<void(bool)>;

    /// Links the company's account to the one in use, so that the player can log in with it, too.
    static void LinkAccount(GameAuthType company, const Text& currentPlayFabId, Done done);
    /// Switches the device to the account that is linked to the company's account.
    static void SwitchAccount(GameAuthType company, const Text& currentPlayFabId, Done done);
    /// Links the company's account. If it already leads to another account of the game, the player may switch
    /// to that one.
    static void Connect(GameAuthType company, Done done);

    /// Notes a new way to log in, and tells the server, which shows others what a player is linked to.
    static void Remember(bool PFProfile::*isLinked);

    /// Whether it makes sense to offer a company on this device.
    static bool IsOffered(GameAuthType company);
};

}  // namespace talvenor
