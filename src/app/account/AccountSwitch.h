#pragma once

#include <functional>
#include <memory>

namespace talvenor {

struct LoginResult;

/// Makes another account the one that this device plays with.
struct AccountSwitch {
    /// `found` is a login to it. The player is asked first when nothing but this device leads to the account
    /// that is left, not even one of the player's others; its login is kept all the same. After true the game
    /// is on its way back to the login.
    static void To(const std::shared_ptr<LoginResult>& found, std::function<void(bool hasSwitched)> done = {});
};

}  // namespace talvenor
