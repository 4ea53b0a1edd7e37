/*
 * Changes a unit's HP directly, then reports the old and new values through the unit's own
 * OnCurrentHPChange.
 */
#include "spare/DirectHealing.h"

#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"

namespace talvenor {

void LifeSteal(BaseCharacter& unit, float heal) {
    const int before = unit.AttributeRef->currentHP;
    // The fraction is dropped: a heal of 7.9 adds 7, and one of 0.9 adds nothing but is still
    // reported.
    unit.AttributeRef->currentHP = SaturatedSum(before, TruncToInt(heal));
    unit.OnCurrentHPChange(&unit, before, unit.AttributeRef->currentHP);
}

void RegenHP(BaseCharacter& unit) {
    LifeSteal(unit, static_cast<float>(unit.AttributeRef->baseAttr.recovery));
}

}  // namespace talvenor
