#pragma once

#include "engine/values/DateTime.h"

namespace talvenor {

/// Progress in one race tower.
struct TowerRaceMode {
    int countFloorFinished = 0;  // since the last reset
    DateTime nextReset;

    /// No more floors today.
    bool IsLimited() const { return countFloorFinished > 9; }
};

}  // namespace talvenor
