#pragma once

#include "engine/values/DateTime.h"

namespace talvenor {

/// Today's progress in the tower of a race.
struct TowerRaceMode {
    int countFloorFinished = 0;  // since the last reset
    DateTime nextReset;

    /// Returns whether the player has won as many floors as he may in a day.
    bool IsLimited() const { return countFloorFinished > 9; }
};

}  // namespace talvenor
