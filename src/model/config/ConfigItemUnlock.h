#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The campaign stage from which on an item may be used.
struct ConfigItemUnlockRecord {
    int id = 0;
    std::string itemId;
    int unlockAt = 0;
};

class ConfigItemUnlock : public ZKConfigDataTable<ConfigItemUnlockRecord, &ConfigItemUnlockRecord::id> {
public:
    /// Returns the stage from which on an item may be used, or 0 for items without a row.
    int StageOf(std::string_view itemId) const;
};

}  // namespace talvenor
