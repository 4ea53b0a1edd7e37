#pragma once

#include "config/ZKConfigDataTable.h"

namespace talvenor {

enum class HallOfFameRewardType : int;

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

struct ConfigTournamentRecord {
    int id = 0;
    std::string name;  // "gold_2": a league and its number
    int tournamentPoint = 0;
    int gladiatorCoinReward = 0, championPointReward = 0;
    int botLevel = 0, botTier = 0, botDivision = 0;  // of opponents that the computer plays
    int estimatePower = 0;
};

class ConfigTournament : public ZKConfigDataTable<ConfigTournamentRecord, &ConfigTournamentRecord::id> {
public:
    /// Only the exact number of points has a row.
    const ConfigTournamentRecord* GetConfigByTournamentPoint(int point) const {
        return Find(&ConfigTournamentRecord::tournamentPoint, point);
    }
};

/// Gems for all when the best of the server get that far; 0: that kind doesn't count here.
struct ConfigHallOfFameRewardRecord {
    int id = 0;
    int elf = 0, undead = 0, goblin = 0, human = 0, beast = 0;  // floors of the race towers
    int campaign = 0;
    int tower = 0;
    int gemReward = 0;
};

class ConfigHallOfFameReward
    : public ZKConfigDataTable<ConfigHallOfFameRewardRecord, &ConfigHallOfFameRewardRecord::id> {
public:
    using Steps = std::vector<std::pair<int, int>>;  // threshold and gems
    Steps elfReward, undeadReward, goblinReward, humanReward, beastReward, campaignReward, towerReward;

    /// The last step that a value has reached, or -1. A stage of the campaign must have been passed.
    int GetIdByTypeValue(HallOfFameRewardType type, int value) const;
    /// (-1, 0) behind the last step.
    std::pair<int, int> GetPointRewardByIndex(HallOfFameRewardType type, int idx) const;

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
