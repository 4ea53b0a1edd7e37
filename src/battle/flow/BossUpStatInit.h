#pragma once

#include <string>

namespace talvenor {

class BaseCharacter;

/// What makes a mystery boss of a hero.
struct BossUpStatInit {
    float mulHP = 0;  // above 0: there is such a boss; the table says how much it really is
    float critChance = 0;
    std::string abilityList;  // '|' between them; empty: its own

    void ApplyCharacterStat(BaseCharacter& character) const;
};

}  // namespace talvenor
