#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A reward that players can win with keys in the collect-key event.
struct ConfigCollectKeyRewardRecord {
    int id = 0;
    std::string itemId;
    int quantity = 0;
    int maxReward = 0;  // how often a player can win it as the chosen reward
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
    /// Finds the reward with this item. On every tenth floor, it looks among the ultimate and regular rewards
    /// first.
    const ConfigCollectKeyRewardRecord* GetConfigByItemId(int floor, std::string_view itemId) const;
    /// Returns the ultimate rewards of a floor, or those of floor 10 if it has none.
    Rewards GetListConfigUltimateByFloor(int floor) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
