#include "battle/services/RecoverySystem.h"

#include "battle/services/HealingSystem.h"
#include "battle/services/UnitListeners.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "battle/values/CurrentWay.h"

namespace talvenor {

static UnitListeners<IRecovery> listeners;
static CurrentWay<TheWayRecovery> way;
static const ClearedBetweenBattles<&RecoverySystem::Clear> cleared;

HealingValue TheWayRecovery::Recovery(const Ref<ICharacter>& unit) {
    return HealingSystem::Regain(unit, unit->Recovery());
}

HealingValue RecoverySystem::Recover(Unit unit) {
    HealingValue value = way->Recovery(unit);
    listeners.Notify(unit, [&](IRecovery& listener) { listener.Recovery_(unit, value); });
    return value;
}

void RecoverySystem::Add(Unit unit, const Ref<IRecovery>& listener) { listeners.Listen(unit, listener); }
void RecoverySystem::Remove(Unit unit, const Ref<IRecovery>& listener) { listeners.Remove(unit, listener); }
void RecoverySystem::Clear() { listeners.Clear(); }
void RecoverySystem::SetupFunc(const Ref<TheWayRecovery>& other) { way.Set(other); }

}  // namespace talvenor
