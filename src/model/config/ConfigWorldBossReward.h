#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Rewards for the share of a boss's health that a player has taken. The first row has the gold for each
/// `requiredPercent`; the tiers come after it, ascending.
struct ConfigWorldBossRewardRecord {
    int id = 0;
    float requiredPercent = 0;  // 0 to 100
    std::string catalogId;
    int amount = 0;
};
using ConfigLunarBossRewardRecord = ConfigWorldBossRewardRecord;
using ConfigNagaBossRewardRecord = ConfigWorldBossRewardRecord;

class BossRewardTable
    : public ZKConfigDataTable<ConfigWorldBossRewardRecord, &ConfigWorldBossRewardRecord::id> {
public:
    /// Returns the tier reached, or null.
    const ConfigWorldBossRewardRecord* GetConfigByPercentDealt(float percent) const;
    /// Returns the index of the next tier, or a number below 1 if there is none.
    int GetNextIndexConfigByPercentDealt(float percent) const;
    int GetGoldRewardByPercentDealt(float percent) const;
};

class ConfigWorldBossReward : public BossRewardTable {};
class ConfigLunarBossReward : public BossRewardTable {};
class ConfigNagaBossReward : public BossRewardTable {};

/// A reward for the crowns that a player has won in the world boss event.
struct ConfigWorldBossIndividualRewardRecord {
    int id = 0;
    int requiredPoint = 0;
    std::string catatlogId;  // items and their amounts

    Map<Text, int> ListReward = kEmpty;
};

class ConfigWorldBossIndividualReward : public ZKConfigDataTable<ConfigWorldBossIndividualRewardRecord,
                                                                 &ConfigWorldBossIndividualRewardRecord::id> {
public:
    const ConfigWorldBossIndividualRewardRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }

protected:
    void RebuildIndex() override;
};

/// A reward for the crowns of the whole server.
struct ConfigWorldBossServerRewardRecord {
    int id = 0;
    int requiredPoint = 0;
    std::string catatlogId;
    int totalRequired = 0;  // total crowns that the server has to reach

    Map<Text, int> ListReward = kEmpty;
};

class ConfigWorldBossServerReward
    : public ZKConfigDataTable<ConfigWorldBossServerRewardRecord, &ConfigWorldBossServerRewardRecord::id> {
public:
    const ConfigWorldBossServerRewardRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
