#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// An item such as an enhancement token.
struct ConfigMiscItemRecord {
    int id = 0;
    std::string catalogId;
    std::string name, description, icon;
    int priority = 0;
    std::string itemClazz;   // "EnhancementToken" for tokens
    std::string customData;  // numbers; for tokens, the first is the enhancement points

    std::vector<float> CustomData;
};

class ConfigMiscItem : public ZKConfigDataTable<ConfigMiscItemRecord, &ConfigMiscItemRecord::catalogId> {
public:
    const ConfigMiscItemRecord* GetConfigByCatalog(std::string_view catalogId) const {
        return GetRecordByIndex(catalogId);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
