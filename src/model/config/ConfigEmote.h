#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigEmoteRecord {
    int id = 0;
    std::string catalogItemId, title, icon;
    int isDefault = 0;
    int gemPrice = 0;

    bool IsDefault() const { return isDefault == 1; }
};

class ConfigEmote : public ZKConfigDataTable<ConfigEmoteRecord, &ConfigEmoteRecord::id> {
public:
    const ConfigEmoteRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigEmoteRecord* GetConfigByCatalogId(std::string_view id) const {
        return Find(&ConfigEmoteRecord::catalogItemId, id);
    }
    std::vector<int> GetDefaultEmotes() const;
};

}  // namespace talvenor
