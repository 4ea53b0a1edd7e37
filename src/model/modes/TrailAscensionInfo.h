#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct CustomItemReward;
struct PFBattleLogInfo;

/// Another player in a list of the trail, such as one who has asked for help.
struct TrailAscensionPlayerHelpInfo {
    Text playFabId, displayName;
    int level = 0, avatar = 0, frame = 0, server = 0, floorToHelp = 0;
    std::shared_ptr<PFBattleLogInfo> logInfo;
};

/// The player's progress in the trail.
struct TrailAscensionInfo {
    int enemyPowerRating = 0;
    int currentFloorUnlocked = 0;  // the next to fight
    DateTime nextReset, timeEnd;
    DateTime nextTimeOpenFullFloor;                                      // opens the floors above 10
    Map<int, List<int>> listRewardsClaimed, listRewardsUnlocked;         // by floor
    Map<int, std::shared_ptr<CustomItemReward>> listUltiRewardsChoiced;  // by ultimate reward
    List<int> listUltiRewardsClaimed, listSentHelp;
    List<std::shared_ptr<TrailAscensionPlayerHelpInfo>> listHelpGiven, listHelpReceived;
    List<std::shared_ptr<TrailAscensionPlayerHelpInfo>> listHelpRequest;
    int friendPointEarned = 0;

    static constexpr int kFirstDay = 6;         // of the month; it lasts until the month ends
    static constexpr int kTop = 20;             // once it is won, floor 21 is unlocked
    static constexpr int kLastLowerFloor = 10;  // those above open later in the month

    bool IsTooEarly(int floor) const;
    /// Returns whether the player can fight on this floor, unless the trail has ended.
    bool IsOpen(int floor) const { return currentFloorUnlocked >= floor && !IsTooEarly(floor); }
    // These return whether the player has earned or claimed the reward of a floor with this
    // AscensionReward::typeReward.
    bool IsEarned(int floor, int reward) const { return listRewardsUnlocked.Get(floor).Contains(reward); }
    bool IsClaimed(int floor, int reward) const { return listRewardsClaimed.Get(floor).Contains(reward); }
    /// Returns the player's points on the trail's leaderboard.
    int GetAllCountChestUnlocked() const;
};

}  // namespace talvenor
