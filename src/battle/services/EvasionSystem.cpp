#include "battle/services/EvasionSystem.h"

#include "battle/services/UnitListeners.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"

namespace talvenor {

static UnitListeners<IEvaion> evasionListeners;
static const ClearedBetweenBattles<&EvasionSystem::Clear> clearedEvasion;

void EvasionSystem::Dodged(Unit attacker, Unit victim, BasicAttackData& attack) {
    evasionListeners.Notify(victim, [&](IEvaion& listener) { listener.Dodge(attacker, victim, attack); });
}
void EvasionSystem::Add(Unit unit, const Ref<IEvaion>& listener) { evasionListeners.Listen(unit, listener); }
void EvasionSystem::Remove(Unit unit, const Ref<IEvaion>& listener) {
    evasionListeners.Remove(unit, listener);
}
void EvasionSystem::Clear() { evasionListeners.Clear(); }

}  // namespace talvenor
