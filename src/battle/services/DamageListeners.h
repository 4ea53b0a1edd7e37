#pragma once

#include "battle/services/UnitListeners.h"
#include "battle/values/SkillValues.h"
#include "engine/core/Event.h"

namespace talvenor {

class BaseCharacter;
struct ResultDamaged;

/// A listener that is told of damage before it lowers the victim's HP, and may change it.
class IHurt {
public:
    virtual ~IHurt() = default;
    virtual void Hurt_(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                       DamagedHasVistior& damage) = 0;
};

/// The listeners to the damage that single units take and deal. Destroyed listeners are skipped.
class DamageListeners {
public:
    using Unit = const Ref<ICharacter>&;

    void AddVictimNotify(Unit unit, const Ref<IHurt>& listener) { victims_.Listen(unit, listener); }
    void AddAttackNotify(Unit unit, const Ref<IHurt>& listener) { attackers_.Listen(unit, listener); }
    void RemoveVictim(Unit unit, const Ref<IHurt>& listener) { victims_.Remove(unit, listener); }
    void RemoveAttacker(Unit unit, const Ref<IHurt>& listener) { attackers_.Remove(unit, listener); }
    void Clear();
    /// Calls the victim's listeners first, then the attacker's.
    void Notify(Unit attacker, Unit victim, DamagedHasVistior& damage);

private:
    UnitListeners<IHurt> victims_, attackers_;
};

/// Return the listeners of the two rounds before damage lowers HP. In the first round, listeners change the
/// damage; in the second, they are told the result, and may still change it.
DamageListeners& ModifyDamageBeforMinusHp();
DamageListeners& NotifyDamage();

/// The listeners to a unit's critical hits.
class ListenCriticalDamageAble {
public:
    using Callback = void(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim, int hpLost);
    static Event<Callback>& Of(const Ref<BaseCharacter>& attacker);
    static void Notify(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim, int hpLost);
    static void Clear();
};

/// Raised for every normal attack in the battle that has hit.
struct AnnounceBasicHitSystem {
    inline static Event<void(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                             const ResultDamaged&)>
        ActtackCompleted;
};

}  // namespace talvenor
