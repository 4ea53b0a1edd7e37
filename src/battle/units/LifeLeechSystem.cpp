#include "battle/units/LifeLeechSystem.h"

#include <algorithm>
#include <string>

#include "battle/hud/HUDTextManager.h"
#include "battle/units/CCharacter.h"
#include "engine/math/Numbers.h"

namespace talvenor {
namespace {
Map<Ref<ICharacter>, std::vector<Ref<ILeech>>> listeners;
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
    if (!listeners.empty()) {
        for (size_t i = 0;; ++i) {  // by index and anew: a listener may take itself off
            auto* mine = listeners.Find(attacker);
            if (!mine || i >= mine->size()) break;
            if (Ref<ILeech> listener = (*mine)[i]) listener->Leech_(attacker, victim, value);
        }
    }
    if (HUDTextManager* texts = HUDTextManager::instance.Get(); texts && value > 0)
        texts->SpawnHUDText(HUDTextType::HEAL, std::to_string(FloorToInt(value)), attacker->Position());
    return value;
}

void LifeLeechSystem::Add(Unit attacker, const Ref<ILeech>& listener) {
    if (attacker) listeners[attacker].push_back(listener);
}

void LifeLeechSystem::Remove(Unit attacker, const Ref<ILeech>& listener) {
    auto* mine = listeners.Find(attacker);
    if (!mine) return;
    auto at = std::ranges::find(*mine, listener);
    if (at != mine->end()) mine->erase(at);
}

void LifeLeechSystem::Clear() { listeners.clear(); }

}  // namespace talvenor
