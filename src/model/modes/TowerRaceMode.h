#pragma once

#include "engine/values/DateTime.h"

namespace talvenor {

/// Progress in one race tower.
struct TowerRaceMode {
    int countFloorFinished = 0;  // since the last reset
    DateTime nextReset;

    /// Returns whether no more floors can be won today.
    bool IsLimited() const { return countFloorFinished > 9; }
};

}  // namespace talvenor
