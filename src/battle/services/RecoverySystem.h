#pragma once

#include "battle/values/SkillValues.h"

namespace talvenor {

class CCharacter;
using ICharacter = CCharacter;

/// Hears of the HP that a unit regains by itself, and may change what is reported on.
class IRecovery {
public:
    virtual ~IRecovery() = default;
    virtual void Recovery_(const Ref<ICharacter>& unit, HealingValue& value) = 0;
};

/// How much a unit regains by itself.
class TheWayRecovery : public Object {
public:
    virtual HealingValue Recovery(const Ref<ICharacter>& unit);
};

/// The HP that units regain by themselves, once a second.
struct RecoverySystem {
    using Unit = const Ref<ICharacter>&;

    static HealingValue Recover(Unit unit);
    static void Add(Unit unit, const Ref<IRecovery>& listener);
    static void Remove(Unit unit, const Ref<IRecovery>& listener);
    static void Clear();
    /// Units regain another way for as long as it lives; none brings back the usual one.
    static void SetupFunc(const Ref<TheWayRecovery>& way);
};

}  // namespace talvenor
