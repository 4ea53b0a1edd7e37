#pragma once

namespace talvenor {

/// Asks whether to end the game. Used by the back key where nothing is behind the screen.
void AskToLeave();

}  // namespace talvenor
