#include "battle/actions/RecoverySystem.h"

#include "battle/units/CCharacter.h"
#include "battle/units/UnitListeners.h"

namespace talvenor {

static UnitListeners<IRecovery> listeners;

HealingValue RecoverySystem::Recover(Unit unit) {
    HealingValue value;
    float amount = unit->Recovery();
    if (unit->PreReceiveHp) amount = unit->PreReceiveHp(unit, amount);
    if (amount > 0) {
        const float before = unit->CurrentHp();
        unit->SetCurrentHp(before + amount);
        value.value_ = unit->CurrentHp() - before;
    }
    listeners.Notify(unit, [&](IRecovery& listener) { listener.Recovery_(unit, value); });
    return value;
}

void RecoverySystem::Add(Unit unit, const Ref<IRecovery>& listener) { listeners.Listen(unit, listener); }
void RecoverySystem::Remove(Unit unit, const Ref<IRecovery>& listener) { listeners.Remove(unit, listener); }
void RecoverySystem::Clear() { listeners.Clear(); }

}  // namespace talvenor
