#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The contents of a gift box. An item of the catalog stands for the box.
struct ConfigGiftBoxRecord {
    int id = 0;
    std::string catalogId, title, description;
    int gem = 0, gold = 0, accountExp = 0, heroExp = 0, heroEssence = 0, vipPoint = 0, arenaTicket = 0;
    int collectorToken = 0;
    std::string idOfItems, quantityOfItems;
    int period = 0;
    std::string catalogClazz;
    int clanCoin = 0;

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

}  // namespace talvenor
