#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

/// Takes HP off a unit directly: no defence or shield lowers it.
struct DamageAbleSystem {
    /// Takes `hpLost` off the victim. Returns `hpLost`, even if the victim has lost less.
    static int Result(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim, int hpLost,
                      bool isCritical = false);
};

}  // namespace talvenor
