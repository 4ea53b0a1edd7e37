#pragma once

#include "battle/skills/Action.h"
#include "battle/values/ResultDamaged.h"

namespace talvenor {

class BaseCharacter;

/// Deals the damage of skills, and shows it over the unit. A dead unit is skipped, as if it had blocked the
/// hit, so that it can't die twice.
struct SkillDamage {
    using Caster = const Ref<IAbilityExecuter>&;

    /// Returns the factor of damage by the races of caster and target.
    static float Factor(Caster caster, const Ref<BaseCharacter>& target);
    /// Deals an amount multiplied by Factor, if the unit can be a target.
    static ResultDamaged Deal(Caster caster, const Ref<ICharacter>& target, float amount, DamageType type,
                              bool isCritical = false);
    /// Deals an amount as it is, without Factor.
    static ResultDamaged DealExactly(Caster caster, const Ref<ICharacter>& target, float amount,
                                     DamageType type, bool isCritical = false);
};

}  // namespace talvenor
