#pragma once

namespace talvenor {

struct PlayFabError;

struct PlayFabErrorHandler {
    /// Shows errors that the player can do something about. Without a login or a service it then goes back to
    /// the login.
    static void HandlePlayFabError(const PlayFabError& error);
};

}  // namespace talvenor
