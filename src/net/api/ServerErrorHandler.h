#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// Tells the player why a server has refused a request. SendRequest calls it.
struct ServerErrorHandler {
    /// Raised before the player is told, because features can learn from the error that their data is out of
    /// date.
    static Event<void(int errorCode)>& OnRefused();
    /// Handles an error code of the game server or the chat server.
    static void HandleError(int errorCode);
    /// Goes back to the menu from a battle that the server doesn't know.
    static void OnBattleSessionIsNull();
};

}  // namespace talvenor
