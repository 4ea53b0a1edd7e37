#include "model/config/ConfigTheCollector.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigTheCollectorRecord, id, chestIcon, itemRequired, itemReward);
TABLE(ConfigTheCollector);

void ConfigTheCollector::RebuildIndex() {
    for (ConfigTheCollectorRecord* chest : records)
        if (!chest->itemReward.empty())
            chest->listRewards = ReadJson<List<CustomItemReward>>(chest->itemReward);
}

const ConfigTheCollectorRecord* ConfigTheCollector::FindRecordNearestToCollect(int value) const {
    auto chests = Records();
    for (size_t i = chests.size(); i-- > 0;)
        if (chests[i]->itemRequired <= value) return chests[i];
    return chests.empty() ? nullptr : chests[0];
}

bool ConfigTheCollector::HasChestCanClaimable(int itemAccumulate, const List<int>& listClaimed) {
    for (const ConfigTheCollectorRecord* chest : GameConfigManager::ConfigTheCollector->Records())
        if (chest->itemRequired <= itemAccumulate && !listClaimed.Contains(chest->id)) return true;
    return false;
}

}  // namespace talvenor
