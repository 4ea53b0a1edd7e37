#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/Map.h"

namespace talvenor {

/// Rewards for acquiring heroes, tier by tier.
struct RiseOfEmpire {
    DateTime expireAt;
    Map<int, bool> dictLookup = kEmpty;  // by tier: claimed
    int numEpicOrAboveAcquired = 0;      // since the event began
    bool seen = false, sendRemind = false;

    bool IsExpired() const;
};

}  // namespace talvenor
