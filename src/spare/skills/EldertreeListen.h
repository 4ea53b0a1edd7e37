#pragma once

#include "battle/services/HealingSystem.h"
#include "battle/services/UnitListeners.h"

namespace talvenor {

/// Heals as usual. Also has listeners of its own, which hear of each Heal() before those of the
/// HealingSystem.
class EldertreeListen : public TheWayHealing {
public:
    void AddNotify(Unit caster, const Ref<IHealListen>& listener) { listeners_.Listen(caster, listener); }

    void Heal(HealAmounts& amounts, Unit caster, const Characters& targets, HealingValue value,
              const Visitors& extra, float percentToShield) override {
        TheWayHealing::Heal(amounts, caster, targets, value, extra, percentToShield);
        listeners_.Notify(caster, [&](IHealListen& listener) {
            listener.Healing_(amounts, caster, targets, value, extra, percentToShield);
        });
    }

private:
    UnitListeners<IHealListen> listeners_;
};

}  // namespace talvenor
