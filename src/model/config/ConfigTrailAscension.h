#pragma once

#include <optional>

#include "engine/values/DateTime.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/CustomItemReward.h"
#include "model/modes/AscensionFloors.h"

namespace talvenor {

/// The floors of the trail in one month of the calendar.
struct ConfigTrailAscensionRecord {
    int month = 0;  // 1 to 12
    std::string reward, enemyFormation;

    List<AscensionRewardInfo> listFloorRewards;
    List<AscensionEnemyInfo> listFloorEnemies;
};

/// The floors of each month. The functions use the current month by UTC, unless the caller gives another day.
class ConfigTrailAscension
    : public ZKConfigDataTable<ConfigTrailAscensionRecord, &ConfigTrailAscensionRecord::month> {
public:
    const AscensionRewardInfo* GetListRewardsByFloor(int floor, std::optional<DateTime> day = {}) const;
    const AscensionEnemyInfo* GetEnemyInfoByFloor(int floor) const;

    const ConfigTrailAscensionRecord* ThisMonth() const;

protected:
    void RebuildIndex() override;
};

/// Rewards to choose from, by the campaign stage that unlocks the choice.
struct ConfigTrailAscensionUltimateRewardRecord {
    int id = 0;
    int unlockedAt = 0;
    std::string choiceRewards;

    List<CustomItemReward> ListChoiceRewards = kEmpty;

    /// Returns whether the player is far enough in the campaign. A player between two chapters counts as
    /// having reached the next one.
    bool IsUnlocked(int playerStage) const;
    /// Returns the chapter that has to be finished.
    int Chapter() const { return unlockedAt / 100 - 1; }
};

class ConfigTrailAscensionUltimateReward
    : public ZKConfigDataTable<ConfigTrailAscensionUltimateRewardRecord,
                               &ConfigTrailAscensionUltimateRewardRecord::id> {
public:
    std::vector<const ConfigTrailAscensionUltimateRewardRecord*> GetConfigRewardUnlocked(
        int playerStage) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
