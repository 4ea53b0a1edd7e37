#include "model/items/EnemyGearJsonInfo.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(EnemyGearJsonInfo, idx, id, lv, t);

}  // namespace talvenor
