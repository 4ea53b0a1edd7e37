#pragma once

namespace talvenor {

/// What the player sees when the game server has refused a request.
struct ServerErrorHandler {
    static void HandleError(int errorCode);
    /// The server knows nothing of the battle: back to the menu.
    static void OnBattleSessionIsNull();
};

}  // namespace talvenor
