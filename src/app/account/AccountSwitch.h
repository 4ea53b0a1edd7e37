#pragma once

#include <functional>
#include <memory>

namespace talvenor {

struct LoginResult;

/// Switches this device to another account.
struct AccountSwitch {
    /// Switches to the account that `found` is logged in to, calls `done`, and returns to the login. If only
    /// this device can log in to the current account, the player is asked first, unless both accounts belong
    /// to the same player. The device remembers the login of the old account.
    static void To(const std::shared_ptr<LoginResult>& found, std::function<void(bool hasSwitched)> done = {});
};

}  // namespace talvenor
