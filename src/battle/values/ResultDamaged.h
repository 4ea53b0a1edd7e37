#pragma once

#include "battle/values/DamageType.h"

namespace talvenor {

ENUM(EResultDamaged, int, NaN, Hit, Block)

/// What a hit did to a unit.
struct ResultDamaged {
    /// Damage after all protection. It may be more than the HP that was left. Only valid if Status is Hit.
    float Damaged = 0;
    bool IsCritical = false;
    DamageType type{};
    EResultDamaged Status = EResultDamaged::NaN;
};

}  // namespace talvenor
