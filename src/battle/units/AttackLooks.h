#pragma once

#include "battle/units/BaseController.h"

namespace talvenor {

struct ConfigEffectRecord;

/// How a normal attack looks by its row; one without a row, or with gaps in it, throws frost.
ProjectileData_ LooksOfAttack(const ConfigEffectRecord* effect);

}  // namespace talvenor
