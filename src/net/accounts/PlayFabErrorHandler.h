#pragma once

namespace talvenor {

struct PlayFabError;

struct PlayFabErrorHandler {
    /// Tells the player what he can do something about; without a login, or a service, that leads back to the
    /// login.
    static void HandlePlayFabError(const PlayFabError& error);
};

}  // namespace talvenor
