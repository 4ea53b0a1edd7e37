#pragma once

#include <functional>
#include <memory>

namespace talvenor {

struct LoginResult;

/// Switches this device to another account.
struct AccountSwitch {
    /// Switches to the account that `found` is logged in to, calls `done`, and returns to the login. The
    /// player is asked first if only this device can log in to the account in use, unless both accounts are
    /// his own. The device keeps the old login all the same.
    static void To(const std::shared_ptr<LoginResult>& found, std::function<void(bool hasSwitched)> done = {});
};

}  // namespace talvenor
