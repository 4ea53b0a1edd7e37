#pragma once

#include <vector>

#include "battle/skills/Action.h"

namespace talvenor {

/// Which HP a heal is a percent of.
ENUM(EBuffHPType, int, Maximum = 1, Lost = 2, CurrentHP = 3)

/// One amount for each target, as it was offered; listeners may change what is reported on.
using HealAmounts = std::vector<float>;

/// Adjusts or answers the heals that a unit gives.
class IHealListen {
public:
    virtual ~IHealListen() = default;
    virtual void Healing_(HealAmounts& amounts, const Ref<ICharacter>& caster, const Characters& targets,
                          HealingValue value, const Visitors& extra, float percentToShield) = 0;
    virtual void HealBasedOnAnotherHp_(HealAmounts& amounts, const Ref<ICharacter>& caster,
                                       const Characters& targets, HealingValue value, EBuffHPType basis,
                                       bool basedOnCaster, const Visitors& extra, float percentToShield) = 0;
};

/// Every heal that a skill, a signature or a tree node gives. What they answer holds until the next heal.
class HealingSystem {
public:
    using Unit = const Ref<ICharacter>&;

    static const HealAmounts& Heal(Unit caster, const Characters& targets, HealingValue value,
                                   const Visitors& extra, float percentToShield);
    /// A percent of the caster's HP, whoever is healed.
    static const HealAmounts& HealBasedOnAnotherHp(Unit caster, const Characters& targets, HealingValue value,
                                                   EBuffHPType basis, bool basedOnCaster,
                                                   const Visitors& extra, float percentToShield);
    /// More for each percent of HP a target lacks; the raised amount goes on to the next target.
    static const HealAmounts& DiggyHeal(Unit caster, const Characters& targets, HealingValue value,
                                        float percentPerHpFallen, const Visitors& extra);

    static void AddListener(Unit caster, const Ref<IHealListen>& listener);
    static void RemoveListener(Unit caster, const Ref<IHealListen>& listener);
    static void ClearALl();

    static float CalculateHpReceive(Unit unit, EBuffHPType basis);
};

}  // namespace talvenor
