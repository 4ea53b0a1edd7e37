#include "battle/units/DamageListeners.h"

#include <memory>

#include "battle/units/BaseCharacter.h"

namespace talvenor {

DamageListeners& ModifyDamageBeforMinusHp() {
    static DamageListeners listeners;
    return listeners;
}
DamageListeners& NotifyDamage() {
    static DamageListeners listeners;
    return listeners;
}

void DamageListeners::Add(Listeners& to, Unit unit, const Ref<IHurt>& listener) {
    if (unit) to[unit].push_back(listener);
}

void DamageListeners::Remove(Listeners& from, Unit unit, const Ref<IHurt>& listener) {
    std::vector<Ref<IHurt>>* listeners = from.Find(unit);
    if (!listeners) return;
    auto at = std::ranges::find(*listeners, listener);
    if (at != listeners->end()) listeners->erase(at);
}

void DamageListeners::Clear() {
    victims_.clear();
    attackers_.clear();
}

void DamageListeners::Call(Listeners& listeners, Unit of, Unit attacker, Unit victim,
                           DamagedHasVistior& damage) {
    for (size_t i = 0;; ++i) {
        std::vector<Ref<IHurt>>* mine =
            listeners.Find(of);  // anew each time: a listener may add or remove others
        if (!mine || i >= mine->size()) return;
        if (Ref<IHurt> listener = (*mine)[i]) listener->Hurt_(attacker, victim, damage);
    }
}

void DamageListeners::Notify(Unit attacker, Unit victim, DamagedHasVistior& damage) {
    if (!victims_.empty()) Call(victims_, victim, attacker, victim, damage);
    if (!attackers_.empty() && attacker) Call(attackers_, attacker, attacker, victim, damage);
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
