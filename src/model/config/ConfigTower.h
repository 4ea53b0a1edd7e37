#pragma once

#include <algorithm>

#include "model/config/EnemyTeam.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

enum class ItemRewardType : int;
enum class TowerRace : int;

/// A floor of a tower.
struct ConfigTowerRecord {
    int level = 0;
    int arenaId = 0;
    std::string enemyId, enemyGear;
    int goldReward = 0, gemReward = 0, heroExpReward = 0, playerExpReward = 0;
    int heroReward = 0;  // the id of a hero, if above 0
    int heroEssence = 0;
    int rareSoulStone = 0, epicSoulStone = 0;
    std::string gearReward;
    int rareCard = 0, epicCard = 0, legendaryCard = 0;  // of the tower's race
    int enhanceToken = 0;
    std::string customItemReward;

    HeroTeam listEnemyInfo = kEmpty;
    List<int> listGearReward;                           // null when the floor grants none
    List<talvenor::CustomItemReward> CustomItemReward;  // null when the floor grants none

    /// Returns the items that enemies drop during the fight: the hero, then the gears.
    std::vector<std::pair<ItemRewardType, int>> GetListItemReward() const;
    /// Copies the columns, but not the parsed lists.
    void CopyFrom(const ConfigTowerRecord& record);
};

class ConfigTower : public ZKConfigDataTable<ConfigTowerRecord, &ConfigTowerRecord::level> {
public:
    /// Returns the floor itself, or the last one for a player who has won them all.
    int CapAtLastFloor(int level) const {
        return Records().empty() ? level : std::min(level, Records().back()->level);
    }
    static const ConfigTower& Of(TowerRace race);

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
