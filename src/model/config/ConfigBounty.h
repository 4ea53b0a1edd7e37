#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/ItemRarity.h"
#include "model/modes/BountyQuest.h"

namespace talvenor {

struct ConfigIdleRewardRecord;

/// A level of the bounty board. Only the first row has the durations and rewards, one for each rarity.
struct ConfigBountyRecord {
    int level = 0;
    std::string normalQuest, eliteQuest;  // "rarity;count": the bounties that lead to the next level
    int rarityRequired = 0;
    std::string duration;
    std::string normalReward, eliteReward;

    Map<ItemRarity, int> normalLevelRequired, eliteLevelRequired;
};

class ConfigBounty : public ZKConfigDataTable<ConfigBountyRecord, &ConfigBountyRecord::level> {
public:
    /// These return the gold that a bounty can bring, based on an hour of idle rewards. They throw for a
    /// level without a factor.
    static int GetGoldNormalReward(const ConfigIdleRewardRecord& idleReward, int lv, ItemRarity rarity);
    static int GetGoldEliteReward(const ConfigIdleRewardRecord& idleReward, int lv, ItemRarity rarity);
    /// The next two functions return what a bounty can bring instead of gold.
    static BountyReward GetNormalReward(ItemRarity rarity);
    static BountyReward GetEliteReward(ItemRarity rarity);
    static int GetDuration(ItemRarity rarity);
    static bool IsMaxLevel(int level);

protected:
    void RebuildIndex() override;

private:
    std::vector<int> durations_;  // by rarity
    List<BountyReward> normalRewards_, eliteRewards_;
};

/// The text keys of a bounty's name and description.
struct ConfigBountyQuestNameRecord {
    int id = 0;
    std::string name, desc;
};

class ConfigBountyQuestName
    : public ZKConfigDataTable<ConfigBountyQuestNameRecord, &ConfigBountyQuestNameRecord::id> {
public:
    const ConfigBountyQuestNameRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Returns the id of a random name, or 0 if the table is empty.
    int RandomQuestName() const;
};

}  // namespace talvenor
