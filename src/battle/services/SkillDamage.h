#pragma once

#include "battle/skills/Action.h"
#include "battle/values/ResultDamaged.h"

namespace talvenor {

class BaseCharacter;

/// Damage of skills that use no damage action. Returns the result of a hit and shows it over the unit. Dead
/// units are skipped, as if they had blocked it, so that nobody kills them twice.
struct SkillDamage {
    using Caster = const Ref<IAbilityExecuter>&;

    /// The factor of damage by the races of caster and target.
    static float Factor(Caster caster, const Ref<BaseCharacter>& target);
    /// Deals an amount times that factor, if the unit can be a target.
    static ResultDamaged Deal(Caster caster, const Ref<ICharacter>& target, float amount, DamageType type,
                              bool isCritical = false);
    /// Deals an amount without that factor.
    static ResultDamaged DealExactly(Caster caster, const Ref<ICharacter>& target, float amount,
                                     DamageType type, bool isCritical = false);
};

}  // namespace talvenor
