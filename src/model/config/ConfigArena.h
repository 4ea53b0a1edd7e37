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

/// What the ranks of the arena earn, from behind the row before down to this one's. Ascending.
struct ConfigArenaRewardRecord {
    int id = 0;
    std::string desc;
    int rangeRank = 0;
    int gemDailyReward = 0, gemSeasonReward = 0, medalDailyReward = 0;
};

class ConfigArenaReward : public ZKConfigDataTable<ConfigArenaRewardRecord, &ConfigArenaRewardRecord::id> {
public:
    /// The last row serves all ranks behind it. Null in an empty table.
    const ConfigArenaRewardRecord* GetConfigByRank(int rank) const;
};

}  // namespace talvenor
