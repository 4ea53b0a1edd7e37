#pragma once

namespace talvenor {

/// The back key where nothing is behind the screen: whether to end the game.
void AskToLeave();

}  // namespace talvenor
