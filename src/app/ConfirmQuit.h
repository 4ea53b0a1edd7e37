#pragma once

namespace talvenor {

/// Asks the player whether to end the game.
void ConfirmQuit();

}  // namespace talvenor
