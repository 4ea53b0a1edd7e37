#include "model/config/ConfigItemUnlock.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigItemUnlockRecord, id, itemId, unlockAt);
TABLE(ConfigItemUnlock);

int ConfigItemUnlock::StageOf(std::string_view itemId) const {
    for (const auto* row : Records())
        if (row->itemId == itemId) return row->unlockAt;
    return 0;
}

}  // namespace talvenor
