#pragma once

#include <memory>
#include <vector>

#include "battle/services/ShieldSystem.h"
#include "engine/values/Map.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

/// The shield points of one unit by the kind of damage they absorb.
struct ShieldComp {
    float all = 0, physical = 0, magical = 0, pure = 0;
    Event<void(const ShieldComp&)> OnShieldChagned;

    float Total() const { return all + physical + magical + pure; }
    float& operator[](DamageType type);
};

/// The battle's shields: the system that absorbs hits, the skill actions that keep shields running, and each
/// unit's totals.
class ShieldManager : public MonoSingleton<ShieldManager> {
public:
    talvenor::ShieldSystem ShieldSystem;
    std::vector<Ref<CreateShield>> ShieldAction;  // the running actions, each once

    ShieldManager();
    void Init() override;
    /// Forgets the totals at the start of a fight.
    void InitCharacters_() { comps_.clear(); }
    void Clear();

    /// Gives a unit a permanent shield. `amount` already includes the receiver's amplification.
    static ShieldRef AddInstanceShield(const Ref<ICharacter>& target, const Ref<ICharacter>& owner,
                                       float amount, DamageType type);
    /// Creates a shield that ends with its time. It isn't registered yet, so that its handlers can be set
    /// first.
    static ShieldRef CreateTimer(const Ref<ICharacter>& target, const Ref<ICharacter>& owner, float amount,
                                 DamageType type, float seconds);

    std::shared_ptr<ShieldComp> Comp(const Ref<ICharacter>& unit) const { return comps_.Get(unit); }
    float Total(const Ref<ICharacter>& unit) const {
        const std::shared_ptr<ShieldComp>* const comp = comps_.Find(unit);
        return comp && *comp ? (*comp)->Total() : 0;
    }
    /// Updates the totals of a unit. Call this after changing running shields.
    void Recalculate(const Ref<ICharacter>& unit);

private:
    void OnListen(const Ref<ICharacter>& unit, const ShieldRef& shield);
    void OnRemove(const ShieldRef& shield);
    void RecalculateShieldComp(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                               const DamagedHasVistior& left);

    Map<Ref<ICharacter>, std::shared_ptr<ShieldComp>> comps_;
};

}  // namespace talvenor
