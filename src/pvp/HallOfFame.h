#pragma once

#include <memory>
#include <span>

#include "config/ConfigHallOfFameReward.h"
#include "pvp/HallOfFameRewardType.h"
#include "pvp/Leaderboards.h"
#include "pvp/PvpRewards.h"

namespace talvenor {

class ClientDataPlayer;

/// A board of the hall of fame. Once somebody on the server has reached one of its milestones, all may claim
/// the gems that it brings.
struct HallOfFameBoard {
    LeaderboardType type;
    HallOfFameRewardType rewardType;
    ConfigHallOfFameReward::Steps ConfigHallOfFameReward::*steps;
    List<int> HallOfFameReward::*claimed;
    Map<int, Text> TitleHallOfFameContent::*firsts;  // who reached each milestone first
    const char* term;                                // what a milestone asks for

    static std::span<const HallOfFameBoard> All();
    /// Null for boards without milestones.
    static const HallOfFameBoard* Of(LeaderboardType type);
    static const HallOfFameBoard* Of(HallOfFameRewardType type);

    const char* Statistic() const;
    const ConfigHallOfFameReward::Steps& Steps() const;
    /// Whether `value` is far enough: a stage of the campaign must have been passed.
    bool IsReached(int threshold, int value) const;
    List<int> ClaimedBy(const ClientDataPlayer& player) const;
    /// The server's best; null when nobody has asked for him yet.
    std::shared_ptr<CacheLeaderboardEntry> Leader() const;
    bool HasClaimable(const ClientDataPlayer& player) const;
};

}  // namespace talvenor
