#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A subscription in the store.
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

/// The text for a perk of the subscriptions.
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

}  // namespace talvenor
