#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

/// Fury that abilities, signatures, artifacts and tree nodes give; both return the unit's fury afterwards.
struct ManaReceiveSystem {
    static constexpr float MANA_MAX = 100;

    static float Result(const Ref<BaseCharacter>& unit, int mana);
    /// Effects that keep the unit from gaining fury do not count.
    static float ReceiveIgnoreEverythingDebuff(const Ref<BaseCharacter>& unit, int mana);
    /// Returns the fury that a hit of this size brings its victim, without giving it.
    static int OfDamage(BaseCharacter& victim, float preMitigated);
};

}  // namespace talvenor
