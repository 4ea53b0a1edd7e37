#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A battlefield.
struct ConfigArenaRecord {
    int id = 0;
    std::string catalogItemId, name, avatar;
    std::string pathModel;  // the scenery
    int rarity = 0;
    int cost = 0;
    std::string note;
};

class ConfigArena : public ZKConfigDataTable<ConfigArenaRecord, &ConfigArenaRecord::id> {
public:
    const ConfigArenaRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigArenaRecord* GetConfigByCatalogId(std::string_view id) const {
        return Find(&ConfigArenaRecord::catalogItemId, id);
    }
};

/// A reward for ranks in the arena. It covers the ranks after the previous row's `rangeRank`, up to its own.
/// Rows ascend.
struct ConfigArenaRewardRecord {
    int id = 0;
    std::string desc;
    int rangeRank = 0;
    int gemDailyReward = 0, gemSeasonReward = 0, medalDailyReward = 0;
};

class ConfigArenaReward : public ZKConfigDataTable<ConfigArenaRewardRecord, &ConfigArenaRewardRecord::id> {
public:
    /// Returns the reward for a rank. The last row also covers all ranks below it. Null if the table is
    /// empty.
    const ConfigArenaRewardRecord* GetConfigByRank(int rank) const;
};

}  // namespace talvenor
