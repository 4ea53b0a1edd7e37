#pragma once

#include "foundation/Singleton.h"

namespace talvenor {

/// Combines the player's pause with the game speed that the tutorial sets, so that ending one doesn't end the
/// other.
class GameSpeed : public Singleton<GameSpeed> {
public:
    void SetPaused(bool isPaused);
    bool IsPaused() const { return isPaused_; }
    /// Sets the speed that the tutorial wants: 0 stops the game, 1 is normal.
    void SetForTutorial(float scale);
    /// Stops the game for this many real seconds.
    void FreezeFor(float seconds);

private:
    bool isPaused_ = false;
    float tutorialScale_ = 1;
};

}  // namespace talvenor
