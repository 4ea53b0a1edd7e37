#pragma once

#include <memory>
#include <vector>

#include "battle/values/SkillValues.h"
#include "engine/core/Event.h"
#include "engine/values/Map.h"

namespace talvenor {

class CCharacter;
namespace KSkill {
class CreateShield;
}
using KSkill::CreateShield;
using ICharacter = CCharacter;

/// Points on a unit that absorb damage of a kind. A shield ends when it is used up, and a timed one also when
/// its time is over.
class Shield {
public:
    DamageType TypeBlock = DamageType::All;
    float Amount = 0;
    Ref<ICharacter> Owner;   // who gave it
    Ref<ICharacter> Target;  // who carries it
    Ref<CreateShield> CreateShieldAction;

    bool isTimed = false;
    float TimeExist = 0;
    float CurrentTime = 0;

    /// Replaces the usual rule for how much the shield absorbs of a hit.
    Event<float(Shield&, const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim, DamagedHasVistior&)>
        Func;
    /// Raised when the shield is used up or its time is over. `hit` is null if no hit was the cause.
    Event<void(Shield&, const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
               DamagedHasVistior* hit)>
        Break;
    /// Raised when a timed shield ends without a hit, and in each step while its carrier is dead.
    Event<void(Shield&)> Expire;

    bool IsValid() const { return Amount > 0 && (!isTimed || CurrentTime < TimeExist); }
    bool HasExpired() const;
    /// Returns how much the shield absorbs of a hit, and uses up as many of its points.
    float Calculated(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim, DamagedHasVistior& hit);
    void IncreaseShieldValue(float share) { Amount += Amount * share; }
};

using ShieldRef = std::shared_ptr<Shield>;

/// All shields of a battle. Absorbs hits, with the oldest shield first, and ends timed shields.
class ShieldSystem {
public:
    Event<void(const Ref<ICharacter>&, const ShieldRef&)> OnListen;
    Event<void(const ShieldRef&)> OnRemove;
    Event<void(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim, const DamagedHasVistior&)>
        OnCalculated;
    Event<void(const Ref<ICharacter>&)> OnSomeoneShieldBroken;

    const ShieldRef& Listen(const ShieldRef& shield);
    /// Returns what the victim's shields leave of a hit. Rounding can make it a little less than 0.
    DamagedHasVistior Calculated(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim,
                                 const DamagedHasVistior& hit);
    void DoUpdate(float deltaTime);
    void RemoveShield(const ShieldRef& shield);
    void RemoveAllShieldOfCharacter(const Ref<ICharacter>& unit);
    void ClearAll();

    const std::vector<ShieldRef>& AllShields() const { return all_; }

private:
    std::vector<ShieldRef> all_;  // of all units, in the order they were given
};

}  // namespace talvenor
