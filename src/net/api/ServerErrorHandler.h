#pragma once

#include "engine/core/Event.h"

namespace talvenor {

/// Tells the player why a server has refused a request. Requests call it by themselves.
struct ServerErrorHandler {
    /// Raised first, because a refusal may tell something that the game didn't know.
    static Event<void(int errorCode)>& OnRefused();
    /// A NetAPIErrorCode.
    static void HandleError(int errorCode);
    /// For a battle that the server doesn't know: goes back to the menu.
    static void OnBattleSessionIsNull();
};

}  // namespace talvenor
