#pragma once

#include "battle/skills/TargetBehaviour.h"
#include "battle/values/CCValueType.h"
#include "engine/math/Vector.h"

namespace talvenor {

class BaseCharacter;

struct HP_Ulti {
    /// Raises a unit's maximum HP by `share` of it. The current HP rises by `currentHpScaling` times this
    /// gain, even above the new maximum. Returns the gain, and raises no event.
    static float IncreaseMaxHP(BaseCharacter& unit, float share, float currentHpScaling);
};

struct CC_ {
    /// Stuns a unit. If the unit is immune, shows this above it instead, and returns false.
    static bool Stun(const Ref<CCharacter>& target, const CCToken& token, const Ref<Object>& ability);
};

Characters LivingEnemies(const ICharacter& unit);

/// Turns a unit towards a point, by `share` of the angle.
void TurnTo(ICharacter& unit, Vector3 point, float share);

}  // namespace talvenor
