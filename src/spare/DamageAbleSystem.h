#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

/// Takes HP off a unit as it is: nothing protects it, and nobody gets anything out of it.
struct DamageAbleSystem {
    /// Answers the HP that were asked for.
    static int Result(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim, int hpLost,
                      bool isCritical = false);
};

}  // namespace talvenor
