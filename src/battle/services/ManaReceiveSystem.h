#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

/// Gives units fury, for example from skills and artifacts. The first two functions return the unit's fury
/// afterwards.
struct ManaReceiveSystem {
    static constexpr float MANA_MAX = 100;

    static float Result(const Ref<BaseCharacter>& unit, int mana);
    /// Gives fury without letting handlers of PrevExecuteManaChange change it.
    static float ReceiveIgnoreEverythingDebuff(const Ref<BaseCharacter>& unit, int mana);
    /// Returns the fury that a victim gains from a hit of this size, without giving it.
    static int FuryFromDamage(BaseCharacter& victim, float preMitigated);
};

}  // namespace talvenor
