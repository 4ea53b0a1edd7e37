#include "battle/services/LifeLeechSystem.h"

#include <string>

#include "battle/hud/HUDTextManager.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/UnitListeners.h"
#include "battle/units/CCharacter.h"
#include "battle/values/BetweenBattles.h"
#include "battle/values/CurrentWay.h"
#include "engine/math/Numbers.h"

namespace talvenor {
namespace {

UnitListeners<ILeech> leechListeners;
CurrentWay<TheWayLifeLeech> wayToLeech;
const ClearedBetweenBattles<&LifeLeechSystem::Clear> clearedLeech;

HealingValue HealByLeech(LifeLeechSystem::Unit attacker, float damage) {
    return HealingSystem::Regain(attacker, attacker->LifeLeech() * 0.01f * damage);
}

HealingValue ReportLeech(LifeLeechSystem::Unit attacker, LifeLeechSystem::Unit victim, HealingValue value) {
    leechListeners.Notify(attacker, [&](ILeech& listener) { listener.Leech_(attacker, victim, value); });
    if (value > 0)
        HUDTextManager::SpawnHUDText(HUDTextType::HEAL, std::to_string(FloorToInt(value)),
                                     attacker->Position());
    return value;
}

}  // namespace

HealingValue TheWayLifeLeech::AttackLeech_(Unit attacker, Unit, const DamagedHasVistior& damage) {
    return HealByLeech(attacker, damage);
}
HealingValue TheWayLifeLeech::Leech_(Unit attacker, Unit, const DamagedHasVistior& damage) {
    return HealByLeech(attacker, damage);
}

HealingValue LifeLeechSystem::BasicLeech(Unit attacker, Unit victim, const DamagedHasVistior& damage) {
    return ReportLeech(attacker, victim, wayToLeech->AttackLeech_(attacker, victim, damage));
}
HealingValue LifeLeechSystem::SkillLeech(Unit attacker, Unit victim, const DamagedHasVistior& damage) {
    return ReportLeech(attacker, victim, wayToLeech->Leech_(attacker, victim, damage));
}
void LifeLeechSystem::SetupFunc(const Ref<TheWayLifeLeech>& other) { wayToLeech.Set(other); }

void LifeLeechSystem::Add(Unit attacker, const Ref<ILeech>& listener) {
    leechListeners.Listen(attacker, listener);
}
void LifeLeechSystem::Remove(Unit attacker, const Ref<ILeech>& listener) {
    leechListeners.Remove(attacker, listener);
}
void LifeLeechSystem::Clear() { leechListeners.Clear(); }

}  // namespace talvenor
