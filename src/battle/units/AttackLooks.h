#pragma once

#include "battle/units/BaseController.h"

namespace talvenor {

struct ConfigEffectRecord;

/// Returns the looks of a normal attack by its table row. Without a row, or where the row has gaps, it has
/// the usual looks.
ProjectileData_ LooksOfAttack(const ConfigEffectRecord* effect);

}  // namespace talvenor
