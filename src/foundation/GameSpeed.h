#pragma once

#include "foundation/Singleton.h"

namespace talvenor {

/// The game stands still while the player pauses it, and is as slow as a tutorial wants it. Neither wakes
/// what the other has stopped.
class GameSpeed : public Singleton<GameSpeed> {
public:
    void SetPaused(bool isPaused);
    /// 0 stands still, 1 is normal.
    void SetForTutorial(float scale);
    /// All hold their breath for so many real seconds.
    void Halt(float seconds);

private:
    bool isPaused_ = false;
    float forTutorial_ = 1;
};

}  // namespace talvenor
