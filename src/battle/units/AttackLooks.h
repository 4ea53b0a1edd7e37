#pragma once

#include "battle/units/BaseController.h"

namespace talvenor {

struct ConfigEffectRecord;

/// Returns the looks of a normal attack by its table row. It throws frost without a row, or where the row has
/// gaps.
ProjectileData_ LooksOfAttack(const ConfigEffectRecord* effect);

}  // namespace talvenor
