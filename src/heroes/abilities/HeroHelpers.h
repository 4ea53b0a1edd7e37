#pragma once

#include "battle/skills/TargetBehaviour.h"
#include "battle/values/CCValueType.h"
#include "engine/math/Vector.h"

namespace talvenor {

class BaseCharacter;

struct HP_Ulti {
    /// Raises a unit's maximum HP by a share of itself, and gives it a part of that as HP, even above the new
    /// maximum. Answers the raise. Nobody is told.
    static float IncreaseMaxHP(BaseCharacter& unit, float share, float currentHpScaling);
};

struct CC_ {
    /// Stuns a unit, or shows over it that it can't be.
    static bool Stun(const Ref<CCharacter>& target, const CCToken& token, const Ref<Object>& ability);
};

/// Everybody on the other side who is on the board and alive.
Characters LivingEnemies(const ICharacter& unit);

/// Turns a unit by a share of the way towards a point.
void TurnTo(ICharacter& unit, Vector3 point, float share);

}  // namespace talvenor
