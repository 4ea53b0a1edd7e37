#pragma once

#include <string>

namespace talvenor {

class BaseCharacter;

/// How much stronger a hero gets as a mystery boss.
struct BossUpStatInit {
    float mulHP = 0;  // only tells whether these values are set: above 0
    float critChance = 0;
    std::string abilityList;  // separated by '|'; empty: the hero's own abilities

    void ApplyCharacterStat(BaseCharacter& character) const;
};

}  // namespace talvenor
