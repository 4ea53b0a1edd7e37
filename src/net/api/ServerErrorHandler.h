#pragma once

namespace talvenor {

enum class ErrorCode : int;

/// What features do when the game server has refused a request:
///
///     .error = [](HeroAscendResponse&, int error) { ServerErrorHandler::HandleError(error); }
///
/// The request itself has shown the errors that have a text of their own.
struct ServerErrorHandler {
    /// A NetAPIErrorCode.
    static void HandleError(int errorCode);
    /// Of the older realtime servers, whose codes some answers still carry.
    static void HandleError(ErrorCode errorCode);
    /// The server knows nothing of the battle: back to the menu.
    static void OnBattleSessionIsNull();
};

}  // namespace talvenor
