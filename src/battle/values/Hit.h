#pragma once

#include <optional>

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
    std::optional<float> preMitigated = {};  // what the victim's fury depends on, if not on `amount`
};

}  // namespace talvenor
