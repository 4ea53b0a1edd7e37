#pragma once

#include "config/ZKConfigDataTable.h"
#include "engine/values/List.h"

namespace talvenor {

/// A VIP level and what it brings.
struct ConfigVipRecord {
    int level = 0;
    int deltaXP = 0;  // from the level before
    int cumXP = 0;    // in all
    std::string idOfItems, quantityOfItems;
    int afkGoldBonus = 0, afkHeroXP = 0;
    int fastRewardCount = 0;
    int freeArenaTicket = 0;
    int afkCumTime = 0;
    int bountyNormalQuest = 0, bountyEliteQuest = 0;
    int unlockAutoFillBounty = 0, unlockFastReward = 0, unlockX2Speed = 0;
    int goldDungeonTrial = 0, coinDungeonTrial = 0;
    int bonusDesiredSummon = 0;
    int dailyTicketCastleLord = 0;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;
};

class ConfigVip : public ZKConfigDataTable<ConfigVipRecord, &ConfigVipRecord::level> {
public:
    const ConfigVipRecord* GetConfigRecordByLevel(int level) const { return GetRecordByIndex(level); }
    /// The experience that each row takes in all.
    static std::vector<int> TreeXP();

protected:
    void RebuildIndex() override;
};

struct ConfigMonthlyCardRecord {
    int id = 0;
    std::string firstReward, dailyReward;  // catalog ids
    std::string alias, price;
    std::string remindMailTitle, remindMailDesc, extendDes;
};

class ConfigMonthlyCard : public ZKConfigDataTable<ConfigMonthlyCardRecord, &ConfigMonthlyCardRecord::id> {
public:
    const ConfigMonthlyCardRecord* GetConfigRecordById(int id) const { return GetRecordByIndex(id); }
    const ConfigMonthlyCardRecord* GetConfigRecordByAlias(std::string_view alias) const {
        return Find(&ConfigMonthlyCardRecord::alias, alias);
    }
    const ConfigMonthlyCardRecord* GetConfigByFirstRewardCatalog(std::string_view catalogId) const {
        return Find(&ConfigMonthlyCardRecord::firstReward, catalogId);
    }
};

/// A subscription in the store. Of those that share an alias the last one is in force.
struct ConfigSubscriptionRecord {
    std::string productId, title, icon, price, alias;
};

class ConfigSubscription
    : public ZKConfigDataTable<ConfigSubscriptionRecord, &ConfigSubscriptionRecord::productId> {
public:
    const ConfigSubscriptionRecord* GetConfigById(std::string_view productId) const {
        return GetRecordByIndex(productId);
    }
    const ConfigSubscriptionRecord* GetLastConfigsByAlias(std::string_view alias) const;
};

/// How a subscription's perk is told.
struct ConfigSubscriptionDetailsRecord {
    int id = 0;
    std::string keyLocalize;
    float valuePercent = 0;
    int valueCount = 0;
    std::string description;
};

class ConfigSubscriptionDetails
    : public ZKConfigDataTable<ConfigSubscriptionDetailsRecord, &ConfigSubscriptionDetailsRecord::id> {
public:
    const ConfigSubscriptionDetailsRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigSubscriptionDetailsRecord* GetLastConfigsByKeyLocalize(std::string_view keyLocalize) const;
};

struct ConfigSubscriptionRewardRecord {
    int id = 0;
    std::string type, itemClass, value;
};

class ConfigSubscriptionReward
    : public ZKConfigDataTable<ConfigSubscriptionRewardRecord, &ConfigSubscriptionRewardRecord::id> {
public:
    const ConfigSubscriptionRewardRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    std::vector<const ConfigSubscriptionRewardRecord*> GetConfigsByType(std::string_view type) const;
};

/// A reward of an investment pack. Its id is a bit in what the player has fetched.
struct ConfigInvestmentPackRecord {
    int id = 0;
    int requireChapter = 0;
    int gainGem = 0;
};

class ConfigInvestmentPack
    : public ZKConfigDataTable<ConfigInvestmentPackRecord, &ConfigInvestmentPackRecord::id> {
public:
    const ConfigInvestmentPackRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

}  // namespace talvenor
