#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigMonthlyCardRecord {
    int id = 0;
    std::string firstReward, dailyReward;  // catalog ids
    std::string alias, price;
    std::string remindMailTitle, remindMailDesc, extendDes;
};

class ConfigMonthlyCard : public ZKConfigDataTable<ConfigMonthlyCardRecord, &ConfigMonthlyCardRecord::id> {
public:
    static constexpr std::string_view kSmall = "Small_Monthly_Card", kReduced = "Discount_Small_Monthly_Card",
                                      kLarge = "Large_Monthly_Card";

    const ConfigMonthlyCardRecord* GetConfigRecordById(int id) const { return GetRecordByIndex(id); }
    const ConfigMonthlyCardRecord* GetConfigRecordByAlias(std::string_view alias) const {
        return Find(&ConfigMonthlyCardRecord::alias, alias);
    }
    const ConfigMonthlyCardRecord* GetConfigByFirstRewardCatalog(std::string_view catalogId) const {
        return Find(&ConfigMonthlyCardRecord::firstReward, catalogId);
    }
};

}  // namespace talvenor
