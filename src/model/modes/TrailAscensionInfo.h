#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct CustomItemReward;
struct PFBattleLogInfo;

/// Another player in a list of help asked or given.
struct TrailAscensionPlayerHelpInfo {
    Text playFabId, displayName;
    int level = 0, avatar = 0, frame = 0, server = 0, floorToHelp = 0;
    std::shared_ptr<PFBattleLogInfo> logInfo;
};

/// The player's climb of the month. Maps are by floor.
struct TrailAscensionInfo {
    int enemyPowerRating = 0;
    int currentFloorUnlocked = 0;  // the next to fight
    DateTime nextReset, timeEnd;
    DateTime nextTimeOpenFullFloor;  // opens the floors above 10
    Map<int, List<int>> listRewardsClaimed, listRewardsUnlocked;
    Map<int, std::shared_ptr<CustomItemReward>> listUltiRewardsChoiced;  // by ultimate reward
    List<int> listUltiRewardsClaimed, listSentHelp;
    List<std::shared_ptr<TrailAscensionPlayerHelpInfo>> listHelpGiven, listHelpReceived;
    List<std::shared_ptr<TrailAscensionPlayerHelpInfo>> listHelpRequest;
    int friendPointEarned = 0;

    static constexpr int kFirstDay = 6;         // of the month, until whose end it lasts
    static constexpr int kTop = 20;             // whoever has won it stands on floor 21
    static constexpr int kLastLowerFloor = 10;  // those above open later in the month

    bool IsTooEarly(int floor) const;
    /// Whether the player may fight there now.
    bool IsOpen(int floor) const { return currentFloorUnlocked >= floor && !IsTooEarly(floor); }
    // What a floor gives for one of its AscensionReward::typeReward.
    bool IsEarned(int floor, int reward) const { return listRewardsUnlocked.Get(floor).Contains(reward); }
    bool IsClaimed(int floor, int reward) const { return listRewardsClaimed.Get(floor).Contains(reward); }
    /// The player's points on the trail's board.
    int GetAllCountChestUnlocked() const;
};

}  // namespace talvenor
