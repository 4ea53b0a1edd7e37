#pragma once

#include <algorithm>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"

namespace talvenor {

struct BattlePass {
    DateTime startAt, endAt;
    int version = 0;    // 0: the player has no such pass
    int cumQP = 0;      // points of the season
    int freeLevel = 0;  // reached through points
    int paidLevel = 0;  // bought on top
    List<int> freeClaimed = kEmpty, paidClaimed = kEmpty;
    bool isPaid = false;

    int TotalLevel() const { return freeLevel + paidLevel; }
    bool IsRunning() const;
    bool CanClaimFree(int level) const {
        return level >= 1 && level <= TotalLevel() && !freeClaimed.Contains(level);
    }
    bool CanClaimPaid(int level) const {
        return isPaid && level >= 1 && level <= TotalLevel() && !paidClaimed.Contains(level);
    }
    /// Clears the pass for a new season. Its dates and its version stay.
    void Reset();
};

/// How many arena matches have counted for the pass today.
struct GloriusPassLimit {
    static constexpr int kMatchesADay = 3;

    DateTime resetAt;
    int matchesCount = 0;

    int Left() const { return std::max(kMatchesADay - matchesCount, 0); }
    void Reset();
};

}  // namespace talvenor
