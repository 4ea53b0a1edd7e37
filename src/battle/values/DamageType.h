#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(DamageType, int, Physical = 1, Magical = 2, Pure = 4, All = 7, None = 8)
FLAGS(DamageType)

/// The parts of the victim's protection that a hit ignores. Shield and ImmuneDamaged have no effect.
ENUM(IgnoreResistant, int, None = 0, Defense = 1, Physical = 2, Magical = 4, Shield = 8, ImmuneDamaged = 16,
     All = 31)
FLAGS(IgnoreResistant)

namespace EDamageType {
/// Returns true if a shield of one type absorbs a hit of the other.
inline bool IsBlocked(DamageType shield, DamageType hit) {
    return shield == DamageType::All || shield == hit;
}
}  // namespace EDamageType

}  // namespace talvenor
