#pragma once

#include <string_view>

#include "battle/units/BaseCharacter.h"

namespace talvenor {

/// Units that skills make of others: successors, illusions, wards. All of them are gone when the battle is
/// cleared.
struct MadeUnits {
    /// Whom a new unit belongs to. Nobody steers and counts one that joined nothing: its maker gives it its
    /// steps.
    enum class Joins { Nothing, Units, Heroes };

    struct Recipe {
        CharacterType type = CharacterType::Summon;
        Joins joins = Joins::Heroes;
        float share = 1;           // of the original's attributes, without its attack speed, and of its HP
        bool hasClasses = true;    // counts as one of its class
        std::string_view model{};  // its original's, if none is named
    };
    /// Puts a unit with the original's progress and attributes on a cell, or on the nearest free one. It has
    /// no skills and no gear, and all that it does counts for the original. Empty when the board is full.
    static Ref<BaseCharacter> Make(const Ref<BaseCharacter>& original, Vector2Int cell, const Recipe& recipe);
    /// Without a death: off its cell, its lists and the screen, and destroyed.
    static void TakeAway(const Ref<BaseCharacter>& unit);
};

}  // namespace talvenor
