#pragma once

namespace talvenor {

struct PlayFabError;

struct PlayFabErrorHandler {
    /// Shows errors that the player can do something about. If the login has expired or the service can't be
    /// reached, the game then goes back to the login.
    static void HandlePlayFabError(const PlayFabError& error);
};

}  // namespace talvenor
