#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

/// A chest of the collector. Rows ascend by what a chest takes.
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
    /// The richest chest already reached, else the first one. Null in an empty table.
    const ConfigTheCollectorRecord* FindRecordNearestToCollect(int value) const;
    static bool HasChestCanClaimable(int itemAccumulate, const List<int>& listClaimed);

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
