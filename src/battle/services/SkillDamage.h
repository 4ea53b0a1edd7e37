#pragma once

#include "battle/skills/Action.h"
#include "battle/values/ResultDamaged.h"

namespace talvenor {

class BaseCharacter;

/// How skills hurt without a damage action. What came of a hit is answered and shown over the unit. The dead
/// are passed over, as if they had blocked it: nobody kills them twice.
struct SkillDamage {
    using Caster = const Ref<IAbilityExecuter>&;

    /// What the caster's races make of damage to a unit.
    static float Factor(Caster caster, const Ref<BaseCharacter>& target);
    /// An amount times that factor, on a unit that can be a target.
    static ResultDamaged Deal(Caster caster, const Ref<ICharacter>& target, float amount, DamageType type,
                              bool isCritical = false);
    /// An amount as it stands.
    static ResultDamaged DealExactly(Caster caster, const Ref<ICharacter>& target, float amount,
                                     DamageType type, bool isCritical = false);
};

}  // namespace talvenor
