#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

enum class HallOfFameRewardType : int;

/// Gems for all players once the server's best player reaches a threshold. A threshold of 0 means that there
/// is none of that kind.
struct ConfigHallOfFameRewardRecord {
    int id = 0;
    int elf = 0, undead = 0, goblin = 0, human = 0, beast = 0;  // points of a race's heroes
    int campaign = 0;
    int tower = 0;
    int gemReward = 0;
};

class ConfigHallOfFameReward
    : public ZKConfigDataTable<ConfigHallOfFameRewardRecord, &ConfigHallOfFameRewardRecord::id> {
public:
    using Steps = std::vector<std::pair<int, int>>;  // threshold and gems
    Steps elfReward, undeadReward, goblinReward, humanReward, beastReward, campaignReward, towerReward;

    /// Returns true if `value` reaches a threshold. A stage of the campaign must have been won, not only
    /// reached.
    static bool IsReached(HallOfFameRewardType type, int threshold, int value);
    /// Returns the id of the last step that `value` reaches, or -1.
    int GetIdByTypeValue(HallOfFameRewardType type, int value) const;
    /// Returns the threshold and gems of a step, or (-1, 0) if there is no such step.
    std::pair<int, int> GetPointRewardByIndex(HallOfFameRewardType type, int idx) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
