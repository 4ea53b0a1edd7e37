#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class CCharacter;
using ICharacter = CCharacter;
struct BasicAttackData;

/// A listener that is told of the normal attacks that a unit dodges.
class IEvaion {
public:
    virtual ~IEvaion() = default;
    virtual void Dodge(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                       BasicAttackData& attack) = 0;
};

struct EvasionSystem {
    using Unit = const Ref<ICharacter>&;

    static void Dodged(Unit attacker, Unit victim, BasicAttackData& attack);
    static void Add(Unit unit, const Ref<IEvaion>& listener);
    static void Remove(Unit unit, const Ref<IEvaion>& listener);
    static void Clear();
};

}  // namespace talvenor
