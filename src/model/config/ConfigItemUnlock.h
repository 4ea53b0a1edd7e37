#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// From which campaign stage on an item may be used.
struct ConfigItemUnlockRecord {
    int id = 0;
    std::string itemId;
    int unlockAt = 0;
};

class ConfigItemUnlock : public ZKConfigDataTable<ConfigItemUnlockRecord, &ConfigItemUnlockRecord::id> {};

}  // namespace talvenor
