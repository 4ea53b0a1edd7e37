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
    /// On every tenth floor ultimate and regular rewards are searched first.
    const ConfigCollectKeyRewardRecord* GetConfigByItemId(int floor, std::string_view itemId) const;
    /// The ultimate rewards of a floor, or those of floor 10 if it has none.
    Rewards GetListConfigUltimateByFloor(int floor) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
