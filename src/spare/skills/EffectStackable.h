#pragma once

#include "battle/services/EffectStackableMananger.h"
#include "engine/values/Map.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Normal attacks of its owner lower the victim's defence, more with each hit up to a limit.
class EffectStackable : public HeroAbility {
public:
    DecreaseDefenseStackable Decrease_;

    void Initialize(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

private:
    void AttackHit(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim, BasicAttackData&,
                   const ResultDamaged&);
    /// One record for each victim. Applying the same one again adds a stack.
    Map<Ref<ICharacter>, EffectStackableMananger::Record> given_;
};

}  // namespace talvenor
