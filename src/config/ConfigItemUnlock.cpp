#include "config/ConfigItemUnlock.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigItemUnlockRecord, id, itemId, unlockAt);
TABLE(ConfigItemUnlock);

}  // namespace talvenor
