#pragma once

#include "engine/values/DateTime.h"
#include "engine/values/Map.h"

namespace talvenor {

/// Rewards for new heroes of epic or higher rank. Heroes who rise to epic rank count, too.
struct RiseOfEmpire {
    DateTime expireAt;
    Map<int, bool> dictLookup = kEmpty;  // by tier: whether it was claimed
    int numEpicOrAboveAcquired = 0;      // since the event began
    bool seen = false, sendRemind = false;

    bool IsExpired() const;

    // Only for the game server.
    void Init() { dictLookup = {{0, false}, {1, false}, {2, false}}; }
    void UpdateNumEpicOrAboveAcquire(int count) { numEpicOrAboveAcquired = count; }
    void IncrNumEpicOrAboveAcquire(int more) { numEpicOrAboveAcquired += more; }
    void UpdateClaimReward(int index) { dictLookup[index] = true; }
};

}  // namespace talvenor
