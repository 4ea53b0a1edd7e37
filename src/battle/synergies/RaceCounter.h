#pragma once

#include "engine/core/Ref.h"
#include "model/heroes/ERace.h"

namespace talvenor {

class BaseCharacter;

/// Races counter one another: beasts the elves, elves the undead, undead the goblins, goblins the humans,
/// humans the beasts; and demons, naga and gods each other.
struct RaceCounter {
    static constexpr float DAMAGE_RACE_COUNTER = 0.25f;

    static bool Check(ERace attacker, ERace defender);
    /// The share of damage that is added: a quarter, or nothing.
    static float GetFactor(ERace attacker, ERace defender) {
        return Check(attacker, defender) ? DAMAGE_RACE_COUNTER : 0;
    }
    /// What an attack's damage is multiplied by, with the attacker's own bonus against countered races.
    static float CalculateFactor(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);
};

}  // namespace talvenor
