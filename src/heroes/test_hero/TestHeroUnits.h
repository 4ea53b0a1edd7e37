#pragma once

#include "battle/units/BaseCharacter.h"

namespace talvenor {

struct TestHeroParam;

/// Who fights in the battle in which the player tries a hero. Nobody is missing there for long: whoever falls
/// comes back as a new unit, the player's side near where it fell, enemies from one of the board's corners.
/// When the battle is cleared all of this is forgotten.
struct TestHeroUnits {
    /// Puts both teams on the board. Answers the hero that is tried.
    static Ref<BaseCharacter> Load(const TestHeroParam& param);
    /// The fight begins: only the hero has skills, unless the enemies shall have theirs.
    static void BeginFight();
    static bool HaveSynergies();
    /// The hero's newest unit; empty without such a battle.
    static Ref<BaseCharacter> Tried();
};

}  // namespace talvenor
