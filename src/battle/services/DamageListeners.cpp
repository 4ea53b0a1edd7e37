#include "battle/services/DamageListeners.h"

#include <memory>

#include "battle/units/BaseCharacter.h"
#include "battle/values/BetweenBattles.h"

namespace talvenor {

DamageListeners& ModifyDamageBeforMinusHp() {
    static DamageListeners listeners;
    return listeners;
}
DamageListeners& NotifyDamage() {
    static DamageListeners listeners;
    return listeners;
}

void DamageListeners::Clear() {
    victims_.Clear();
    attackers_.Clear();
}
static void ClearListeners() {
    ModifyDamageBeforMinusHp().Clear();
    NotifyDamage().Clear();
    ListenCriticalDamageAble::Clear();
}
static const ClearedBetweenBattles<&ClearListeners> clearedDamageListeners;

void DamageListeners::Notify(Unit attacker, Unit victim, DamagedHasVistior& damage) {
    const auto tell = [&](IHurt& listener) { listener.Hurt_(attacker, victim, damage); };
    victims_.Notify(victim, tell);
    attackers_.Notify(attacker, tell);
}

namespace {
using CriticalEvents = Map<Ref<BaseCharacter>, std::shared_ptr<Event<ListenCriticalDamageAble::Callback>>>;
CriticalEvents& Criticals() {
    static CriticalEvents events;
    return events;
}
}  // namespace

Event<ListenCriticalDamageAble::Callback>& ListenCriticalDamageAble::Of(const Ref<BaseCharacter>& attacker) {
    auto& event = Criticals()[attacker];
    if (!event) event = std::make_shared<Event<Callback>>();
    return *event;
}

void ListenCriticalDamageAble::Notify(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                                      int hpLost) {
    if (auto event = Criticals().Get(attacker)) (*event)(attacker, victim, hpLost);
}

void ListenCriticalDamageAble::Clear() { Criticals().clear(); }

}  // namespace talvenor
