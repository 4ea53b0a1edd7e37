#pragma once

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Challenges an enemy to a duel, so that it has to attack Kaiser for a while.
class KaiserUltimateAbility : public HeroAbility {
public:
    float Duration = 0;
    Ref<TargetBehaviour> Term_;
    std::shared_ptr<VFXSettings> Vfx_;                  // shown on both fighters
    Ref<KSkill::Action> Attack, DecreaseDamage, Steal;  // any of them may be missing

    Ref<BaseCharacter> Target;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(Vfx_); }

private:
    CCProgress time_;
};

/// Finds the living enemy who has dealt the most damage so far.
class KaiserBossUltTerm : public TargetBehaviour {
public:
    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

}  // namespace talvenor
