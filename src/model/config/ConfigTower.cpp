#include "model/config/ConfigTower.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/modes/TowerKind.h"

namespace talvenor {

COLUMNS(ConfigTowerRecord, level, arenaId, enemyId, enemyGear, goldReward, gemReward, heroExpReward,
        playerExpReward, heroReward, heroEssence, rareSoulStone, epicSoulStone, gearReward, rareCard,
        epicCard, legendaryCard, enhanceToken, customItemReward);
TABLE(ConfigTower);

std::vector<std::pair<ItemRewardType, int>> ConfigTowerRecord::GetListItemReward() const {
    return HeroAndGears(heroReward, listGearReward);
}

void ConfigTowerRecord::CopyFrom(const ConfigTowerRecord& record) {
    ConfigTowerRecord copy = record;
    copy.listEnemyInfo = std::move(listEnemyInfo);
    copy.listGearReward = std::move(listGearReward);
    copy.CustomItemReward = std::move(CustomItemReward);
    *this = std::move(copy);
}

void ConfigTower::RebuildIndex() {
    for (ConfigTowerRecord* floor : records) {
        floor->listEnemyInfo = ReadEnemyTeam(floor->enemyId, Strictness::Strict);
        EquipEnemies(floor->listEnemyInfo, ReadJson<List<EnemyGearJsonInfo>>(floor->enemyGear));
        std::vector<int> gears = ReadInts(floor->gearReward);
        floor->listGearReward = gears.empty() ? List<int>() : List<int>(gears.begin(), gears.end());
        floor->CustomItemReward = ReadJson<List<CustomItemReward>>(floor->customItemReward);
    }
}

const ConfigTower& ConfigTower::Of(TowerRace race) { return **TowerKind::Of(race).floors; }

}  // namespace talvenor
