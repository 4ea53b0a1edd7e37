#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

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

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
