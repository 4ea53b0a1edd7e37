#include "model/config/ConfigSubscription.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigSubscriptionRecord, productId, title, icon, price, alias);
TABLE(ConfigSubscription);
COLUMNS(ConfigSubscriptionDetailsRecord, id, keyLocalize, valuePercent, valueCount, description);
TABLE(ConfigSubscriptionDetails);
COLUMNS(ConfigSubscriptionRewardRecord, id, type, itemClass, value);
TABLE(ConfigSubscriptionReward);

const ConfigSubscriptionRecord* ConfigSubscription::GetLastConfigsByAlias(std::string_view alias) const {
    const ConfigSubscriptionRecord* last = nullptr;
    for (const ConfigSubscriptionRecord* record : Records())
        if (record->alias == alias) last = record;
    return last;
}

const ConfigSubscriptionDetailsRecord* ConfigSubscriptionDetails::GetLastConfigsByKeyLocalize(
    std::string_view keyLocalize) const {
    const ConfigSubscriptionDetailsRecord* last = nullptr;
    for (const ConfigSubscriptionDetailsRecord* record : Records())
        if (record->keyLocalize == keyLocalize) last = record;
    return last;
}

std::vector<const ConfigSubscriptionRewardRecord*> ConfigSubscriptionReward::GetConfigsByType(
    std::string_view type) const {
    std::vector<const ConfigSubscriptionRewardRecord*> rewards;
    for (const ConfigSubscriptionRewardRecord* record : Records())
        if (record->type == type) rewards.push_back(record);
    return rewards;
}

}  // namespace talvenor
