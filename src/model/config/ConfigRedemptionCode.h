#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Codes that players redeem. The servers keep this table, the game only knows its form.
struct ConfigRedemptionCodeRecord {
    int id = 0;
    std::string catalogId, code, title, description;
    std::string activeAt, expiredAt;
    int gem = 0, gold = 0, accountExp = 0, heroExp = 0, heroEssence = 0, vipPoint = 0, arenaTicket = 0;
    int collectorToken = 0;
    std::string idOfItems, quantityOfItems;
    int period = 0;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;
};

class ConfigRedemptionCode
    : public ZKConfigDataTable<ConfigRedemptionCodeRecord, &ConfigRedemptionCodeRecord::id> {
public:
    const ConfigRedemptionCodeRecord* GetConfigByCatalog(std::string_view catalogId) const {
        return Find(&ConfigRedemptionCodeRecord::catalogId, catalogId);
    }
    const ConfigRedemptionCodeRecord* GetConfigByCode(std::string_view code) const {
        return Find(&ConfigRedemptionCodeRecord::code, code);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
