#pragma once

#include <memory>

#include "battle/services/DamageListeners.h"

namespace talvenor {

/// A mark on a unit. OnHurt_ isn't raised for damage by the mark's owner.
class HazardMarked : public Object, public IHurt {
public:
    Ref<ICharacter> Owner_, Victim_;
    Event<void(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim, DamagedHasVistior&)> OnHurt_;

    void Hurt_(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
               DamagedHasVistior& damage) override {
        if (attacker != Owner_) OnHurt_(attacker, victim, damage);
    }
};

struct HazardMarkedManager {
    using Unit = const Ref<ICharacter>&;

    static void Apply(const std::shared_ptr<HazardMarked>& mark);
    static void Remove(const std::shared_ptr<HazardMarked>& mark);
    static void Clear();
    static bool IsHarzardAnotherMarked(Unit victim);
    /// Returns the first of these units that is a marked friend of `owner`.
    static Ref<ICharacter> FindTargetCharacter(Unit owner, const PooledList<Ref<ICharacter>>& units);
    /// Returns the enemy to mark next: the unmarked one with the least HP.
    static Ref<ICharacter> Find(Unit hazard);
};

}  // namespace talvenor
