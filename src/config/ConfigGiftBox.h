/*
 * Describes three sources of gifts: boxes in the catalog, rewards for invited friends, and codes
 * to redeem. Each record keeps its amounts as plain numbers. Boxes and codes add any number of
 * items as lists, a referral reward names a single item with its quantity.
 */
#pragma once

#include "config/ZKConfigDataTable.h"
#include "engine/values/List.h"

namespace talvenor {

// Code that calls GenerateGiftPack must include the full definition; this is enough to declare it.
struct GiftPack;

/// A box of gifts that an item of the catalog stands for.
struct ConfigGiftBoxRecord {
    int id = 0;
    std::string catalogId, title, description;
    int gem = 0, gold = 0, accountExp = 0, heroExp = 0, heroEssence = 0, vipPoint = 0, arenaTicket = 0;
    int collectorToken = 0;
    std::string idOfItems, quantityOfItems;
    int period = 0;
    std::string catalogClazz;
    int clanCoin = 0;

    // Filled by RebuildIndex from the two texts above. They aren't among the registered columns,
    // so the file has no cells for them.
    List<Text> IdOfItems;
    List<int> QuantityOfItems;
};

class ConfigGiftBox : public ZKConfigDataTable<ConfigGiftBoxRecord, &ConfigGiftBoxRecord::catalogId> {
public:
    const ConfigGiftBoxRecord* GetConfigByCatalog(std::string_view catalogId) const {
        return GetRecordByIndex(catalogId);
    }

protected:
    void RebuildIndex() override;
};

/// For so many friends who followed an invitation.
struct ConfigReferralRewardRecord {
    int id = 0;
    int gem = 0, gold = 0, heroEssence = 0;
    std::string itemId;
    int itemQuantity = 0;
    std::string rewardId;
    int numInviteRequire = 0;

    GiftPack GenerateGiftPack() const;
};

class ConfigReferralReward
    : public ZKConfigDataTable<ConfigReferralRewardRecord, &ConfigReferralRewardRecord::id> {
public:
    const ConfigReferralRewardRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    // The reward id is a text apart from the numeric key, hence the search by member.
    const ConfigReferralRewardRecord* GetConfigByRewardId(std::string_view rewardId) const {
        return Find(&ConfigReferralRewardRecord::rewardId, rewardId);
    }
};

/// Codes that players redeem. The servers keep this table, the game only knows its form.
struct ConfigRedemptionCodeRecord {
    int id = 0;
    std::string catalogId, code, title, description;
    // Kept as the texts of the file; nothing in this table turns them into times.
    std::string activeAt, expiredAt;
    int gem = 0, gold = 0, accountExp = 0, heroExp = 0, heroEssence = 0, vipPoint = 0, arenaTicket = 0;
    int collectorToken = 0;
    std::string idOfItems, quantityOfItems;
    int period = 0;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;
};

// The key is the number, though both getters search by text.
class ConfigRedemptionCode
    : public ZKConfigDataTable<ConfigRedemptionCodeRecord, &ConfigRedemptionCodeRecord::id> {
public:
    const ConfigRedemptionCodeRecord* GetConfigByCatalog(std::string_view catalogId) const {
        return Find(&ConfigRedemptionCodeRecord::catalogId, catalogId);
    }
    // Finds a code whatever its dates say, so a row found doesn't mean that the code is valid now.
    const ConfigRedemptionCodeRecord* GetConfigByCode(std::string_view code) const {
        return Find(&ConfigRedemptionCodeRecord::code, code);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
