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

/// Who gets how much of a heal. The amounts come empty and leave with one for each target.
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
    /// Heals go another way for as long as it lives; none brings back the usual one.
    static void SetupFunc(const Ref<TheWayHealing>& way);

    static float CalculateHpReceive(Unit unit, EBuffHPType basis);
    /// Gives a unit HP that nobody else heals: leech, recovery. Answers what it really gained.
    static HealingValue Regain(Unit unit, float amount);
};

}  // namespace talvenor
