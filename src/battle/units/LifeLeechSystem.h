#pragma once

#include "battle/actions/SkillValues.h"

namespace talvenor {

class CCharacter;
using ICharacter = CCharacter;

/// May change the life that a unit regains from a hit.
class ILeech {
public:
    virtual ~ILeech() = default;
    virtual void Leech_(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                        HealingValue& value) = 0;
};

/// The HP that attackers regain from the damage they deal.
class LifeLeechSystem {
public:
    using Unit = const Ref<ICharacter>&;

    static HealingValue BasicLeech(Unit attacker, Unit victim, float damage);
    static HealingValue SkillLeech(Unit attacker, Unit victim, float damage) {
        return BasicLeech(attacker, victim, damage);
    }
    static void Add(Unit attacker, const Ref<ILeech>& listener);
    static void Remove(Unit attacker, const Ref<ILeech>& listener);
    static void Clear();
};

}  // namespace talvenor
