#pragma once

#include "battle/values/DamageType.h"

namespace talvenor {

ENUM(EResultDamaged, int, NaN, Hit, Block)

/// What a hit did to a unit.
struct ResultDamaged {
    float Damaged = 0;  // HP really taken
    bool IsCritical = false;
    DamageType type{};
    EResultDamaged Status = EResultDamaged::NaN;
};

}  // namespace talvenor
