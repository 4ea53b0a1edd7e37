#pragma once

#include "heroes/abilities/BouncingOrb.h"

namespace talvenor {

/// An orb that rolls from enemy to enemy. Each next enemy has to stand behind the last one, within
/// AngleBounce.
class MrsHazardAbility1 : public BouncingOrb {
public:
    float AngleBounce = 60;  // degrees
    bool IsLevel3 = false;   // each hit after the first may be critical
    float PercentCrit = 0, CriticalFactor = 2;
    float CriticalFlat = 0;  // extra damage of a critical hit, as a share of her attack

    void Initialize(AbilityController& controller) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

protected:
    Ref<ICharacter> FindFirst() const override;
    Ref<ICharacter> FindNext() const override;

private:
    Characters caching_;  // the units that it has reached
    CCritical critical_;
};

}  // namespace talvenor
