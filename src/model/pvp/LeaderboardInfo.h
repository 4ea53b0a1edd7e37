#pragma once

#include <span>

#include "model/pvp/Leaderboards.h"

namespace talvenor {

class PFStatistic;

/// How a leaderboard looks, and where its numbers come from.
struct LeaderboardInfo {
    LeaderboardType type;
    const char *title, *icon;
    const char* statistic;  // its name on the game server; null if the account service keeps it
    CacheDataType cache;    // only with a statistic
    int PFStatistic::*own;
    int PFStatistic::*power = nullptr;

    static std::span<const LeaderboardInfo> All();
    /// Returns the entry of a board, or null if the leaderboard dialog doesn't show it.
    static const LeaderboardInfo* Of(LeaderboardType type);
};

}  // namespace talvenor
