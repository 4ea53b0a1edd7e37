#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The campaign stage from which on a player can open a choice chest.
struct ConfigItemUnlockRecord {
    int id = 0;
    std::string itemId;
    int unlockAt = 0;
};

class ConfigItemUnlock : public ZKConfigDataTable<ConfigItemUnlockRecord, &ConfigItemUnlockRecord::id> {
public:
    /// Returns the stage from which on a choice chest can be opened, or 0 for chests without a row.
    int StageOf(std::string_view itemId) const;
};

}  // namespace talvenor
