#pragma once

#include <memory>

#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/Action.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Makes Kha immortal for a while, the first time that damage would leave him with at most hpPercentTrigger
/// percent of his HP.
class KhaAbility1 : public HeroAbility, public IAbilityTag {
public:
    float TimeIgnoreDamaged = 0;
    std::shared_ptr<CharacterCustomEffectSettings> ignoreDameEffectSettings;
    int hpPercentTrigger = 0;
    bool isAbilityLv3 = false;
    Ref<KSkill::Action> effectOnNormalAttackConfig;  // at level 3, active from the start

    AbilityTag A_Tag() const override { return AbilityTag::KhaAbility1; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    void OnPrevCalculateHP(const Ref<ICharacter>&, int percentBefore, int percentAfter);
    CCToken lastStand_;
    CCProgress countdown_;
    UnitHook<&CCharacter::OnPrevCalculateHp, &KhaAbility1::OnPrevCalculateHP> damage_;
};

}  // namespace talvenor
