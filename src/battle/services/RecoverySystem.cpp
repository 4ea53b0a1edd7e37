#include "battle/services/RecoverySystem.h"

#include "battle/services/HealingSystem.h"
#include "battle/services/UnitListeners.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "battle/values/CurrentWay.h"

namespace talvenor {

static UnitListeners<IRecovery> recoveryListeners;
static CurrentWay<TheWayRecovery> wayToRecover;
static const ClearedBetweenBattles<&RecoverySystem::Clear> clearedRecovery;

HealingValue TheWayRecovery::Recovery(const Ref<ICharacter>& unit) {
    return HealingSystem::Regain(unit, unit->Recovery());
}

HealingValue RecoverySystem::Recover(Unit unit) {
    HealingValue value = wayToRecover->Recovery(unit);
    recoveryListeners.Notify(unit, [&](IRecovery& listener) { listener.Recovery_(unit, value); });
    return value;
}

void RecoverySystem::Add(Unit unit, const Ref<IRecovery>& listener) {
    recoveryListeners.Listen(unit, listener);
}
void RecoverySystem::Remove(Unit unit, const Ref<IRecovery>& listener) {
    recoveryListeners.Remove(unit, listener);
}
void RecoverySystem::Clear() { recoveryListeners.Clear(); }
void RecoverySystem::SetupFunc(const Ref<TheWayRecovery>& other) { wayToRecover.Set(other); }

}  // namespace talvenor
