/*
 * Sets the clock's scale to 0 during a pause and to the tutorial's speed otherwise.
 */
#include "foundation/GameSpeed.h"

#include "engine/time/After.h"
#include "engine/time/Clock.h"

namespace talvenor {

void GameSpeed::SetPaused(bool isPaused) {
    isPaused_ = isPaused;
    Clock::SetTimeScale(isPaused ? 0 : tutorialScale_);
}

void GameSpeed::SetForTutorial(float scale) {
    tutorialScale_ = scale;
    SetPaused(isPaused_);
}

void GameSpeed::FreezeFor(float seconds) {
    Clock::SetTimeScale(0);
    // Counts real time, since game time stands still until this runs.
    AfterUnscaled(seconds, [] { Instance().SetPaused(Instance().isPaused_); });
}

}  // namespace talvenor
