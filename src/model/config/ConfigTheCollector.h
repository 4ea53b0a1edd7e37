#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

/// A chest of the collector. Rows ascend by the number of items that a chest requires.
struct ConfigTheCollectorRecord {
    int id = 0;
    std::string chestIcon;
    int itemRequired = 0;
    std::string itemReward;

    List<CustomItemReward> listRewards = kEmpty;
};

class ConfigTheCollector : public ZKConfigDataTable<ConfigTheCollectorRecord, &ConfigTheCollectorRecord::id> {
public:
    const ConfigTheCollectorRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Returns the best chest already reached, or else the first one. Null if the table is empty.
    const ConfigTheCollectorRecord* FindRecordNearestToCollect(int value) const;
    static bool HasChestCanClaimable(int itemAccumulate, const List<int>& listClaimed);

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
