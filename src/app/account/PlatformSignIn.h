#pragma once

#include <functional>

#include "engine/values/Text.h"

namespace talvenor {

class PFProfile;
enum class GameAuthType : int;

/// What the accounts that players have at other companies are good for: another way to log in. Each answer
/// says whether it has worked; where the player can do something about it, there was a message.
struct PlatformSignIn {
    using Done = std::function<void(bool)>;

    /// Lets the player log in this way, too.
    static void LinkAccount(GameAuthType company, const Text& currentPlayFabId, Done done);
    /// Moves the device to the account that can be logged in to this way.
    static void SwitchAccount(GameAuthType company, const Text& currentPlayFabId, Done done);
    /// Links it, unless somebody can be logged in to this way already: then the player may choose that account.
    static void Connect(GameAuthType company, Done done);

    /// There is another way to log in: the server tells others what a player is linked to.
    static void Remember(bool PFProfile::*isLinked);

    /// Whether it makes sense to offer a company on this device.
    static bool IsOffered(GameAuthType company);
};

}  // namespace talvenor
