#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// Tells the player in words why a server has refused something. Requests do it by themselves.
struct ServerErrorHandler {
    /// Raised first: what the server refuses may tell something that the game didn't know.
    static Event<void(int errorCode)>& OnRefused();
    /// A NetAPIErrorCode.
    static void HandleError(int errorCode);
    /// The server knows nothing of the battle: back to the menu.
    static void OnBattleSessionIsNull();
};

}  // namespace talvenor
