#pragma once

#include <algorithm>
#include <string>
#include <vector>

#include "model/rules/BaseAttribute.h"

namespace talvenor {

/// The attributes that a unit fights with.
struct CharacterAttribute {
    static constexpr float MinAttackSpeed = 0.1f;
    static constexpr float MaxAttackSpeed = 5;

    BaseAttribute baseAttr;
    int currentHP = 0;
    int mana = 100;  // the maximum of fury
    int currentMana = 0;
    float atkRange = 0;     // in cells
    float atkPoint = 0.6f;  // the share of an attack after which the unit strikes or shoots
    float movSpeed = 0;
    std::string abilityList;  // names joined by |

    float WorkingAttackSpeed() const { return std::clamp(baseAttr.atkSpeed, MinAttackSpeed, MaxAttackSpeed); }
    std::vector<std::string> abilities() const;
    void SetHP(int hp) { currentHP = std::clamp(hp, 0, std::max(0, baseAttr.maxHP)); }
    void SetMana(int fury) { currentMana = std::clamp(fury, 0, std::max(0, mana)); }

    /// Copies the attributes for a copy of a unit, with its HP and most stats times a factor.
    CharacterAttribute Copy(float factor) const;
};

}  // namespace talvenor
