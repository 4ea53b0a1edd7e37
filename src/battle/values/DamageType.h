#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a hit is made of.
ENUM(DamageType, int, Physical = 1, Magical = 2, Pure = 4, All = 7, None = 8)
FLAGS(DamageType)

/// What of the victim's protection a hit passes by.
ENUM(IgnoreResistant, int, None = 0, Defense = 1, Physical = 2, Magical = 4, Shield = 8, ImmuneDamaged = 16,
     All = 31)
FLAGS(IgnoreResistant)

namespace EDamageType {
/// Whether a shield of a type takes a hit of another.
inline bool IsBlocked(DamageType shield, DamageType hit) {
    return shield == DamageType::All || shield == hit;
}
}  // namespace EDamageType

}  // namespace talvenor
