#pragma once

#include <memory>
#include <string>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Chooses some enemies and hurts them a moment later, unless Hades is interrupted.
class HadesUltimateAbility : public HeroAbility {
public:
    Ref<TargetBehaviour> ultTargetFinder;
    Ref<KSkill::Action> ultCreateDamageConfig;
    float percentReduceDefense = 0, reduceDefenseDuration = 0;
    float delayBeforeVfx = 0.3f, delayBeforeDealDame = 0.8f;
    std::shared_ptr<VFXSettings> ultVfxSettings;
    std::string CameShakeBefore, CameShakeAfter;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(ultVfxSettings); }

private:
    void Collect();
    template <class Do>
    void ForEachInterruption(Do&& act);
    Characters targets_;
    float time_ = 0;
    bool isShown_ = false;
};

}  // namespace talvenor
