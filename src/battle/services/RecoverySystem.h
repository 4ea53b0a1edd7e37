#pragma once

#include "battle/values/SkillValues.h"

namespace talvenor {

class CCharacter;
using ICharacter = CCharacter;

/// A listener to the HP that a unit regains by itself. It may change the reported amount.
class IRecovery {
public:
    virtual ~IRecovery() = default;
    virtual void Recovery_(const Ref<ICharacter>& unit, HealingValue& value) = 0;
};

/// Gives a unit the HP that it regains by itself, and returns how much.
class TheWayRecovery : public Object {
public:
    virtual HealingValue Recovery(const Ref<ICharacter>& unit);
};

/// Gives units the HP that they regain by themselves, once a second.
struct RecoverySystem {
    using Unit = const Ref<ICharacter>&;

    static HealingValue Recover(Unit unit);
    static void Add(Unit unit, const Ref<IRecovery>& listener);
    static void Remove(Unit unit, const Ref<IRecovery>& listener);
    static void Clear();
    /// Replaces the rule for recovery as long as `way` exists; null restores the usual one.
    static void SetupFunc(const Ref<TheWayRecovery>& way);
};

}  // namespace talvenor
