#pragma once

#include <span>

#include "model/config/ConfigHallOfFameReward.h"
#include "model/pvp/HallOfFameRewardType.h"
#include "model/pvp/Leaderboards.h"
#include "model/pvp/PvpRewards.h"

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
    const char* term;                                // text key of what a milestone asks for

    static std::span<const HallOfFameBoard> All();
    /// These return null for boards without milestones.
    static const HallOfFameBoard* Of(LeaderboardType type);
    static const HallOfFameBoard* Of(HallOfFameRewardType type);

    const char* Statistic() const;
    const ConfigHallOfFameReward::Steps& Steps() const;
    /// Returns whether `value` reaches the milestone `threshold`.
    bool IsReached(int threshold, int value) const;
    List<int> ClaimedBy(const ClientDataPlayer& player) const;
    /// Returns whether the player can still claim a milestone that the server's best player has reached.
    /// `best` is null while that player isn't known.
    bool HasClaimable(const ClientDataPlayer& player, const CacheLeaderboardEntry* best) const;
};

}  // namespace talvenor
