#include "foundation/GameSpeed.h"

#include "engine/time/Clock.h"

namespace talvenor {

void GameSpeed::SetPaused(bool isPaused) {
    isPaused_ = isPaused;
    Clock::SetTimeScale(isPaused ? 0 : forTutorial_);
}

void GameSpeed::SetForTutorial(float scale) {
    forTutorial_ = scale;
    SetPaused(isPaused_);
}

}  // namespace talvenor
