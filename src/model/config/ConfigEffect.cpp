#include "model/config/ConfigEffect.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigEffectRecord, id, Hero, projectileSpeed, projectile, hitFx, isRotateForward);
TABLE(ConfigEffect);

COLUMNS(ConfigEffectSummonRecord, id, Hero, projectileSpeed, projectile, hitFx);
TABLE(ConfigEffectSummon);

}  // namespace talvenor
