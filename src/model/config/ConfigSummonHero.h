#pragma once

#include "model/config/ZKConfigDataTable.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// The chance of each rarity, as a fraction of 1.
struct SummonProbabilityJson {
    float common = 0, rare = 0, epic = 0, legendary = 0;
};

/// Only the first row counts.
struct ConfigSummonHeroRecord {
    int id = 0;
    std::string probability;
    int summonByGem = 0, summonPack10ByGem = 0;
    int summonByFriendPoint = 0, summonPack10ByFriendPoint = 0;
    std::string probabilityFriendPoint;
    int summonPack10ByGemDesire = 0;
    int maxSummonDesirePerMonth = 0, maxSummonDesireEpicPerMonth = 0;

    SummonProbabilityJson probabilityDeserialized, probabilityFriendPointDeserialized;
};

class ConfigSummonHero : public ZKConfigDataTable<ConfigSummonHeroRecord, &ConfigSummonHeroRecord::id> {
public:
    /// Returns the prices. Without a table, they are all INT32_MAX, so no player can pay them.
    static const ConfigSummonHeroRecord& Prices();
    static int GetPriceSummonByGem() { return Prices().summonByGem; }
    static int GetPriceSummonPack10ByGem() { return Prices().summonPack10ByGem; }
    static int GetPriceSummonByFriendPoint() { return Prices().summonByFriendPoint; }
    static int GetPriceSummonPack10ByFriendPoint() { return Prices().summonPack10ByFriendPoint; }
    static int GetPriceSummonPack10ByGemDesire() { return Prices().summonPack10ByGemDesire; }
    static int GetMaxSummonDesirePerMonth() { return Prices().maxSummonDesirePerMonth; }
    static int GetMaxSummonDesireEpicPerMonth() { return Prices().maxSummonDesireEpicPerMonth; }
    static const SummonProbabilityJson& GetProbability() { return Prices().probabilityDeserialized; }
    static const SummonProbabilityJson& GetProbabilityByFriendPoint() {
        return Prices().probabilityFriendPointDeserialized;
    }

    /// Draws a rarity. Each point of luck moves 0.01% of the chance from common to legendary heroes.
    static ItemRarity RandomHeroRarity(int summonLuck);
    static ItemRarity RandomHeroRarityByFriend();

protected:
    void RebuildIndex() override;
};

/// A step of the gauge that summons fill: how many tokens it takes, and what it gives.
struct ConfigSummonBonusRecord {
    int id = 0;
    int tokenRequired = 0;
    int gold24Hours = 0, heroEssence8Hours = 0, heroExp24Hours = 0, heroEpicCard = 0;
};

class ConfigSummonBonus : public ZKConfigDataTable<ConfigSummonBonusRecord, &ConfigSummonBonusRecord::id> {
public:
    const ConfigSummonBonusRecord* GetConfigByID(int id) const { return GetRecordByIndex(id); }
    /// Returns the step for a total number of tokens, or null. After the last step, the first one begins
    /// again.
    const ConfigSummonBonusRecord* GetConfigByTotalToken(int totalToken) const;
    /// Returns the tokens at which this step begins and ends, or (0, 1) if there is none.
    std::pair<int, int> GetMinMaxTokenGauge(int totalToken) const;

    /// The tokens of all steps together. Both gauges share this value, so the table that was read last sets
    /// it.
    static inline int SumTokenRecords = 0;

protected:
    void RebuildIndex() override;
};

struct ConfigGrandSummonRecord {
    int id = 0;
    std::string itemId;
    int quantity = 0;
    float dropRate = 0;
};

class ConfigGrandSummon : public ZKConfigDataTable<ConfigGrandSummonRecord, &ConfigGrandSummonRecord::id> {
public:
    static constexpr int PriceSummonByGem = 500, PriceSummonPack10ByGem = 5000;
    static constexpr int LegendaryId = 0;

    const ConfigGrandSummonRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Returns every item with its chance.
    static std::vector<std::pair<std::string, float>> ListItems();
};

}  // namespace talvenor
