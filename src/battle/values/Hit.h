#pragma once

#include "battle/values/DamageType.h"
#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;

/// A hit on its way to a unit.
struct Hit {
    float amount = 0;
    DamageType type = DamageType::Physical;
    bool isCritical = false;
    Ref<BaseCharacter> attacker = nullptr;  // may be null
    float percentFury = 0;  // the attacker's fury for it, as a share of that for a normal attack
    IgnoreResistant ignored = IgnoreResistant::None;
};

}  // namespace talvenor
