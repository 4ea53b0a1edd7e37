#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

/// Gives units the fury that comes from abilities, signatures, artifacts and tree nodes. The first two
/// functions return the unit's fury afterwards.
struct ManaReceiveSystem {
    static constexpr float MANA_MAX = 100;

    static float Result(const Ref<BaseCharacter>& unit, int mana);
    /// Gives fury even if an effect keeps the unit from gaining any.
    static float ReceiveIgnoreEverythingDebuff(const Ref<BaseCharacter>& unit, int mana);
    /// Returns the fury that a victim gains from a hit of this size, without giving it.
    static int FuryFromDamage(BaseCharacter& victim, float preMitigated);
};

}  // namespace talvenor
