#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// An offer at login. What the player has spent so far decides which one appears.
struct ConfigLoginPackOfferRecord {
    std::string remoteId, productId, price, alias, displayName, description, bonus;
};

class ConfigLoginPackOffer
    : public ZKConfigDataTable<ConfigLoginPackOfferRecord, &ConfigLoginPackOfferRecord::remoteId> {
public:
    const ConfigLoginPackOfferRecord* GetConfigByRemoteId(std::string_view remoteId) const {
        return GetRecordByIndex(remoteId);
    }
};

}  // namespace talvenor
