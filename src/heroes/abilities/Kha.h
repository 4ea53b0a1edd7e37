#pragma once

#include <memory>

#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/Action.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// The first blow that would bring him to a share of his HP leaves him standing: nothing can kill him for a
/// while.
class KhaAbility1 : public HeroAbility, public IAbilityTag {
public:
    float TimeIgnoreDamaged = 0;
    std::shared_ptr<CharacterCustomEffectSettings> ignoreDameEffectSettings;
    int hpPercentTrigger = 0;
    bool isAbilityLv3 = false;
    Ref<KSkill::Action> effectOnNormalAttackConfig;  // from the start, at level 3

    AbilityTag A_Tag() const override { return AbilityTag::KhaAbility1; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void OnPrevCalculateHP(const Ref<ICharacter>& unit, int percentBefore, int percentAfter);
    CCToken lastStand_;
    CCProgress countdown_;
};

}  // namespace talvenor
