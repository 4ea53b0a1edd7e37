#pragma once

#include <vector>

#include "battle/skills/Action.h"

namespace talvenor {

/// The HP of which a heal or damage is a percentage. For heals, CurrentHP stands for the percentage of HP
/// that is left, from 0 to 100.
ENUM(EBuffHPType, int, Maximum = 1, Lost = 2, CurrentHP = 3)

/// The amount of a heal for each target, even beyond the missing HP. Listeners may change the reported
/// amounts.
using HealAmounts = std::vector<float>;

/// A listener to the heals that a unit has given. It may change the reported amounts.
class IHealListen {
public:
    virtual ~IHealListen() = default;
    virtual void Healing_(HealAmounts& amounts, const Ref<ICharacter>& caster, const Characters& targets,
                          HealingValue value, const Visitors& extra, float percentToShield) = 0;
    virtual void HealBasedOnAnotherHp_(HealAmounts& amounts, const Ref<ICharacter>& caster,
                                       const Characters& targets, HealingValue value, EBuffHPType basis,
                                       bool basedOnCaster, const Visitors& extra, float percentToShield) = 0;
};

/// Heals units. The functions fill the empty list `amounts` with one amount for each target.
class TheWayHealing : public Object {
public:
    using Unit = const Ref<ICharacter>&;

    virtual void Heal(HealAmounts& amounts, Unit caster, const Characters& targets, HealingValue value,
                      const Visitors& extra, float percentToShield);
    virtual void HealBasedOnAnotherHp(HealAmounts& amounts, Unit caster, const Characters& targets,
                                      HealingValue value, EBuffHPType basis, bool basedOnCaster,
                                      const Visitors& extra, float percentToShield);
    virtual void DiggyHeal(HealAmounts& amounts, Unit caster, const Characters& targets, HealingValue value,
                           float percentPerHpFallen, const Visitors& extra);
};

/// Carries out most heals of skills and signatures. The returned amounts are valid until the next heal.
class HealingSystem {
public:
    using Unit = const Ref<ICharacter>&;

    static const HealAmounts& Heal(Unit caster, const Characters& targets, HealingValue value,
                                   const Visitors& extra, float percentToShield);
    /// Heals by a percentage of the caster's HP, not of the target's.
    static const HealAmounts& HealBasedOnAnotherHp(Unit caster, const Characters& targets, HealingValue value,
                                                   EBuffHPType basis, bool basedOnCaster,
                                                   const Visitors& extra, float percentToShield);
    /// Heals more for each percent of HP that a target lacks. The raised amount carries over to the next
    /// target.
    static const HealAmounts& DiggyHeal(Unit caster, const Characters& targets, HealingValue value,
                                        float percentPerHpFallen, const Visitors& extra);

    static void AddListener(Unit caster, const Ref<IHealListen>& listener);
    static void RemoveListener(Unit caster, const Ref<IHealListen>& listener);
    static void ClearALl();
    /// Replaces the rule for heals as long as `way` exists; null restores the usual one.
    static void SetupFunc(const Ref<TheWayHealing>& way);

    static float CalculateHpReceive(Unit unit, EBuffHPType basis);
    /// Gives a unit HP without a healer, such as leech and recovery. Returns the HP really gained.
    static HealingValue Regain(Unit unit, float amount);
};

}  // namespace talvenor
