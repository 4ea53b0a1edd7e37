#pragma once

#include "battle/units/BaseController.h"

namespace talvenor {

struct ConfigEffectRecord;

/// Returns the looks of a normal attack by its table row. Without a row, or where the row has gaps, it looks
/// like that of a frost mage.
ProjectileData_ LooksOfAttack(const ConfigEffectRecord* effect);

}  // namespace talvenor
