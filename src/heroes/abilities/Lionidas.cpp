#include "heroes/abilities/Lionidas.h"

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(LionidasAbility1,
         MEMBERS(checkInterval, percentHpTriggerLv1, percentAtkSpeedBonusLv1, percentHpTriggerLv3,
                 percentAtkSpeedBonusLv3, percentCritBonus, bloodHuntVfxConfig));

void LionidasAbility1::Initialize(AbilityController&) {
    prey_ = nullptr;
    isHunting_ = false;
    untilCheck_ = checkInterval;
    if (!Owner_) return Completed();
    speed_ = MakePooled<BuffTimer_>(AbilityManager::TIME_BATTLE, 0.0f, 0.0f);
    critical_ = MakePooled<BuffTimer_>(AbilityManager::TIME_BATTLE, 0.0f, 0.0f);
    Owner_->Give(Stat::AttackSpeed, speed_, this);
    Owner_->Give(Stat::CriticalRate, critical_, this);
}

void LionidasAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (!Owner_) return Completed();
    if ((untilCheck_ -= deltaTime) >= 0 || Owner_->IsDied()) return;
    untilCheck_ = checkInterval;
    const Ref<ICharacter> prey = Owner_->Controller().target();
    if (!prey) return;
    if (prey->CurrentHpPercent() <= std::max(percentHpTriggerLv1, percentHpTriggerLv3))
        Hunt(prey);
    else
        Rest();
}

void LionidasAbility1::Hunt(const Ref<ICharacter>& prey) {
    speed_->percent =
        prey->CurrentHpPercent() <= percentHpTriggerLv3 ? percentAtkSpeedBonusLv3 : percentAtkSpeedBonusLv1;
    critical_->flatValue = percentCritBonus;
    if (!isHunting_) SpawnOn(bloodHuntVfxConfig, Owner_);
    isHunting_ = true;
    if (prey_ == prey) return;
    prey_ = prey;
    OnNewTargetFound(prey);
}

void LionidasAbility1::Rest() {
    if (!isHunting_) return;
    isHunting_ = false;
    speed_->percent = critical_->flatValue = 0;
    TurnOffVFX();
}

void LionidasAbility1::Exit(AbilityController&) {
    if (speed_) Rest();
    TurnOffVFX();
}

}  // namespace talvenor
