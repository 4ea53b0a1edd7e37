#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// From which campaign stage on an item may be used.
struct ConfigItemUnlockRecord {
    int id = 0;
    std::string itemId;
    int unlockAt = 0;
};

class ConfigItemUnlock : public ZKConfigDataTable<ConfigItemUnlockRecord, &ConfigItemUnlockRecord::id> {
public:
    /// 0 for all that aren't named.
    int StageOf(std::string_view itemId) const;
};

}  // namespace talvenor
