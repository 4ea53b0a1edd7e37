#include "model/config/ConfigItemUnlock.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigItemUnlockRecord, id, itemId, unlockAt);
TABLE(ConfigItemUnlock);

}  // namespace talvenor
