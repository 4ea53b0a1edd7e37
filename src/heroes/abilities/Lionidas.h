#pragma once

#include <memory>

#include "battle/presentation/VFXSettings.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Makes Lionidas faster and raises his critical rate as long as the enemy that he attacks has little HP
/// left.
class LionidasAbility1 : public HeroAbility {
public:
    float checkInterval = 0.2f;
    float percentHpTriggerLv1 = 0, percentAtkSpeedBonusLv1 = 0;
    float percentHpTriggerLv3 = 0, percentAtkSpeedBonusLv3 = 0;
    float percentCritBonus = 0;
    std::shared_ptr<VFXSettings> bloodHuntVfxConfig;

    Event<void(const Ref<ICharacter>& prey)> OnNewTargetFound;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(bloodHuntVfxConfig); }

private:
    void Hunt(const Ref<ICharacter>& prey);
    void Rest();
    SoftToken speed_, critical_;
    float untilCheck_ = 0;
    bool isHunting_ = false;
    Ref<ICharacter> prey_;
};

}  // namespace talvenor
