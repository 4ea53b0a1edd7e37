#include "battle/units/LifeLeechSystem.h"

#include <string>

#include "battle/hud/HUDTextManager.h"
#include "battle/units/CCharacter.h"
#include "battle/units/UnitListeners.h"
#include "engine/math/Numbers.h"

namespace talvenor {
namespace {
UnitListeners<ILeech> listeners;
}

HealingValue LifeLeechSystem::BasicLeech(Unit attacker, Unit victim, float damage) {
    HealingValue value;
    float amount = attacker->LifeLeech() * 0.01f * damage;
    if (attacker->PreReceiveHp) amount = attacker->PreReceiveHp(attacker, amount);
    if (amount > 0) {
        float before = attacker->CurrentHp();
        attacker->SetCurrentHp(before + amount);
        value.value_ = attacker->CurrentHp() - before;
    }
    listeners.Notify(attacker, [&](ILeech& listener) { listener.Leech_(attacker, victim, value); });
    if (HUDTextManager* texts = HUDTextManager::instance.Get(); texts && value > 0)
        texts->SpawnHUDText(HUDTextType::HEAL, std::to_string(FloorToInt(value)), attacker->Position());
    return value;
}

void LifeLeechSystem::Add(Unit attacker, const Ref<ILeech>& listener) {
    listeners.Listen(attacker, listener);
}
void LifeLeechSystem::Remove(Unit attacker, const Ref<ILeech>& listener) {
    listeners.Remove(attacker, listener);
}
void LifeLeechSystem::Clear() { listeners.Clear(); }

}  // namespace talvenor
