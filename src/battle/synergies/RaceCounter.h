#pragma once

#include "engine/core/Ref.h"
#include "model/heroes/ERace.h"

namespace talvenor {

class BaseCharacter;

/// Races that counter one another: beasts counter elves, elves undead, undead goblins, goblins humans, and
/// humans beasts. Demons, naga and gods counter each other.
struct RaceCounter {
    static constexpr float DAMAGE_RACE_COUNTER = 0.25f;

    static bool Check(ERace attacker, ERace defender);
    /// Returns the usual share of extra damage: a quarter, or nothing.
    static float GetFactor(ERace attacker, ERace defender) {
        return Check(attacker, defender) ? DAMAGE_RACE_COUNTER : 0;
    }
    /// Returns the factor for the attacker's damage, with his own bonus against countered races.
    static float CalculateFactor(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);
};

}  // namespace talvenor
