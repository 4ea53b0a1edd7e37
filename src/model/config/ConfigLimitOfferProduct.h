#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A product of the store; many offers take their price from here.
struct ConfigLimitOfferProductRecord {
    int id = 0;
    std::string productId, price, alias, displayName, description, buttonTitleLocalize;
    int dayExpired = 0;
};

class ConfigLimitOfferProduct
    : public ZKConfigDataTable<ConfigLimitOfferProductRecord, &ConfigLimitOfferProductRecord::productId> {
public:
    const ConfigLimitOfferProductRecord* GetConfigRecordByProductId(std::string_view productId) const {
        return GetRecordByIndex(productId);
    }
    const ConfigLimitOfferProductRecord* GetConfigRecordById(int id) const {
        return Find(&ConfigLimitOfferProductRecord::id, id);
    }
};

}  // namespace talvenor
