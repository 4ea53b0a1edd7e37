#pragma once

namespace talvenor {

/// Asks the player whether to end the game. The back key does so where no screen is left to go back to.
void ConfirmQuit();

}  // namespace talvenor
