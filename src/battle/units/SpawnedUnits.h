#pragma once

#include <string_view>

#include "battle/units/BaseCharacter.h"

namespace talvenor {

/// Units that skills make from others, such as illusions and wards. They are removed when the battle is
/// cleared.
struct SpawnedUnits {
    /// The lists that a new unit joins. With Heroes, its side isn't defeated while it lives. With Nothing,
    /// its maker has to update it.
    enum class Joins { Nothing, Units, Heroes };

    struct SpawnOptions {
        CharacterType type = CharacterType::Summon;
        Joins joins = Joins::Heroes;
        float share = 1;           // of the original's HP and most stats
        bool hasClasses = true;    // counts as a hero of its class
        std::string_view model{};  // empty: the original's model
    };
    /// Puts a unit with the original's progress and attributes on a cell, or on the nearest free one. It has
    /// no skills and no gear. What it adds to the battle's statistics also counts for the original. Returns
    /// an empty reference if the board is full.
    static Ref<BaseCharacter> Make(const Ref<BaseCharacter>& original, Vector2Int cell,
                                   const SpawnOptions& options);
    /// Removes a unit without a death: from its cell, its lists and the screen.
    static void Despawn(const Ref<BaseCharacter>& unit);
};

}  // namespace talvenor
