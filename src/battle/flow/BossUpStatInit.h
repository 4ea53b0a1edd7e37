#pragma once

#include <string>

namespace talvenor {

class BaseCharacter;

/// Strengthens a hero that fights as a mystery boss.
struct BossUpStatInit {
    float mulHP = 0;          // above 0 once these values are set; has no other effect
    float critChance = 0;     // has no effect
    std::string abilityList;  // separated by '|'; empty: the hero's own abilities

    void ApplyCharacterStat(BaseCharacter& character) const;
};

}  // namespace talvenor
