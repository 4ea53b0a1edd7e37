#include "items/gear/EnemyGearJsonInfo.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(EnemyGearJsonInfo, idx, id, lv, t);

}  // namespace talvenor
