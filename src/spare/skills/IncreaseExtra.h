#pragma once

#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

class Skill;

/// Makes its owner's ultimate stronger with every use.
class IncreaseExtra : public HeroAbility {
public:
    UpgradePowerSpell PercentIncreaseDamaged;
    float PercentFactorPerTick = 0;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

private:
    void AddExtraPower(const std::shared_ptr<Skill>& skill);
    template <class Do>
    void ForEachUltimate(Do&& act);

    UpgradePowerSpell power_;
    int uses_ = 0;
};

}  // namespace talvenor
