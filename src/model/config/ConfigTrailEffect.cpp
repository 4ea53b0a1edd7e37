#include "model/config/ConfigTrailEffect.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigTrailRecord, id, Hero, Attack1, Attack2, CriticalAttack, Rig, PointTime, Duration);
TABLE(ConfigTrailEffect);

}  // namespace talvenor
