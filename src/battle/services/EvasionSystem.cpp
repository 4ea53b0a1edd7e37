#include "battle/services/EvasionSystem.h"

#include "battle/services/UnitListeners.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"

namespace talvenor {

static UnitListeners<IEvaion> listeners;
static const ClearedBetweenBattles<&EvasionSystem::Clear> cleared;

void EvasionSystem::Dodged(Unit attacker, Unit victim, BasicAttackData& attack) {
    listeners.Notify(victim, [&](IEvaion& listener) { listener.Dodge(attacker, victim, attack); });
}
void EvasionSystem::Add(Unit unit, const Ref<IEvaion>& listener) { listeners.Listen(unit, listener); }
void EvasionSystem::Remove(Unit unit, const Ref<IEvaion>& listener) { listeners.Remove(unit, listener); }
void EvasionSystem::Clear() { listeners.Clear(); }

}  // namespace talvenor
