#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

struct Death {
    /// What the battle makes of a death: frees the cell, tells everybody, and ends the fight when the side
    /// has no unit left.
    static void Died(const Ref<BaseCharacter>& unit);
};

}  // namespace talvenor
