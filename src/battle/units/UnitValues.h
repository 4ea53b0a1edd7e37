#pragma once

#include <string_view>

#include "battle/units/CCharacter.h"

namespace talvenor {

/// The stats and states of a unit by the names that skill assets use for them.

/// A stat that takes timed changes: "ModifyAttackDamage".
struct SoftStat {
    using Change = float (CCharacter::*)(const SoftToken&, const Ref<Object>& source);
    std::string_view name;
    Change add, remove;

    static const SoftStat* Find(std::string_view name);
};

/// A state that holds for a while: "Stun".
struct HardState {
    using Change = void (CCharacter::*)(const CCToken&, const Ref<Object>& source);
    std::string_view name;
    Change begin, end;

    static const HardState* Find(std::string_view name);
};

/// A number that is read and written at once: "AttackDamage".
struct UnitNumber {
    std::string_view name;
    float (*get)(const CCharacter&);
    void (*set)(CCharacter&, float);

    static const UnitNumber* Find(std::string_view name);
};

}  // namespace talvenor
