#pragma once

#include "battle/units/BaseCharacter.h"

namespace talvenor {

struct TestHeroParam;

/// The units in the battle in which the player tests a hero. Most units that die soon come back as new ones.
struct TestHeroUnits {
    /// Puts both teams on the board. Returns the tested hero.
    static Ref<BaseCharacter> Load(const TestHeroParam& param);
    /// Call it when the fight begins: gives skills to the hero and, if set up so, to the enemies.
    static void BeginFight();
    static bool HaveSynergies();
    /// Returns the tested hero's newest unit, or null outside such a battle.
    static Ref<BaseCharacter> TestedHero();
};

}  // namespace talvenor
