#pragma once

#include "foundation/Singleton.h"

namespace talvenor {

/// Combines what slows the game down: the player's pause and the tutorial. Ending one does not end the other.
class GameSpeed : public Singleton<GameSpeed> {
public:
    void SetPaused(bool isPaused);
    bool IsPaused() const { return isPaused_; }
    /// 0 stands still, 1 is normal.
    void SetForTutorial(float scale);
    /// Stops the game for this many real seconds.
    void Halt(float seconds);

private:
    bool isPaused_ = false;
    float forTutorial_ = 1;
};

}  // namespace talvenor
