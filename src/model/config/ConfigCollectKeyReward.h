#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// What the keys of the collect-key event can win.
struct ConfigCollectKeyRewardRecord {
    int id = 0;
    std::string itemId;
    int quantity = 0;
    int maxReward = 0;  // times in one event
    int stageRequired = 0, floorRequired = 0;
    std::string rewardType;  // "COMMON", "REGULAR" or "ULTIMATE"

    bool IsDesireReward() const { return rewardType != "COMMON"; }
    bool IsRegularReward() const { return rewardType == "REGULAR"; }
    bool IsUltimateReward() const { return rewardType == "ULTIMATE"; }
};

class ConfigCollectKeyReward
    : public ZKConfigDataTable<ConfigCollectKeyRewardRecord, &ConfigCollectKeyRewardRecord::id> {
public:
    using Rewards = std::vector<const ConfigCollectKeyRewardRecord*>;
    Rewards listRewardCommon, listRewardRegular, listRewardUltimate;

    const ConfigCollectKeyRewardRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Every tenth floor has the ultimate and regular rewards first.
    const ConfigCollectKeyRewardRecord* GetConfigByItemId(int floor, std::string_view itemId) const;
    /// Those of floor 10 when the floor has none of its own.
    Rewards GetListConfigUltimateByFloor(int floor) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
