#pragma once

#include "battle/values/SkillValues.h"

namespace talvenor {

class CCharacter;
using ICharacter = CCharacter;

/// A listener to the HP that a unit has regained by life leech. It may change the reported amount.
class ILeech {
public:
    virtual ~ILeech() = default;
    virtual void Leech_(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                        HealingValue& value) = 0;
};

/// Gives an attacker back HP, and returns how much: AttackLeech_ for a hit, and Leech_ for skills with a
/// leech of their own.
class TheWayLifeLeech : public Object {
public:
    using Unit = const Ref<ICharacter>&;

    virtual HealingValue AttackLeech_(Unit attacker, Unit victim, const DamagedHasVistior& damage);
    virtual HealingValue Leech_(Unit attacker, Unit victim, const DamagedHasVistior& damage);
};

/// Gives attackers back HP for the damage that they deal.
class LifeLeechSystem {
public:
    using Unit = const Ref<ICharacter>&;

    static HealingValue BasicLeech(Unit attacker, Unit victim, const DamagedHasVistior& damage);
    static HealingValue SkillLeech(Unit attacker, Unit victim, const DamagedHasVistior& damage);
    /// Replaces the rule for leech as long as `way` exists; null restores the usual one.
    static void SetupFunc(const Ref<TheWayLifeLeech>& way);
    static void Add(Unit attacker, const Ref<ILeech>& listener);
    static void Remove(Unit attacker, const Ref<ILeech>& listener);
    static void Clear();
};

}  // namespace talvenor
