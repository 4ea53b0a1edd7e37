#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigTipRecord {
    int id = 0;
    std::string tip;
};

class ConfigTip : public ZKConfigDataTable<ConfigTipRecord, &ConfigTipRecord::id> {
public:
    const ConfigTipRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    /// Returns a random tip, or null if the table is empty.
    const ConfigTipRecord* GetRandom() const;
};

}  // namespace talvenor
