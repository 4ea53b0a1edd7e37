#include "heroes/abilities/Kha.h"

#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(KhaAbility1,
         MEMBERS(TimeIgnoreDamaged, ignoreDameEffectSettings, hpPercentTrigger, isAbilityLv3,
                 effectOnNormalAttackConfig));

void KhaAbility1::Initialize(AbilityController&) {
    lastStand_ = nullptr;
    if (!Owner_) return Completed();
    damage_.AddOnce(this, Owner_);
    if (!isAbilityLv3 || !effectOnNormalAttackConfig) return;
    effectOnNormalAttackConfig->Reset();
    effectOnNormalAttackConfig->Act(Owner_, {Owner_}, {});  // lasts beyond the end of this ability
}

void KhaAbility1::OnPrevCalculateHP(const Ref<ICharacter>&, int, int percentAfter) {
    if (percentAfter > hpPercentTrigger) return;
    damage_.Clear(this);
    TimerValue duration = TimeIgnoreDamaged;
    countdown_ = {};
    countdown_.TotalTime = Controller_ ? duration.Accept(Controller_->GetAllModifier()) : TimeIgnoreDamaged;
    lastStand_ = MakePooled<CCValueTimer>(countdown_.TotalTime);
    lastStand_->DoRemove.Add<&KhaAbility1::Completed>(this);  // a cleanse ends the ability, too
    Owner_->DoImmortal(lastStand_, this);
    Wake();
    if (ignoreDameEffectSettings) ignoreDameEffectSettings->InitChange(Owner_->GetTransform());
}

void KhaAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (!lastStand_) return Sleep();
    countdown_.DoUpdate(deltaTime);
    if (countdown_.IsCompleted()) Completed();
}

void KhaAbility1::Exit(AbilityController&) {
    if (ignoreDameEffectSettings) ignoreDameEffectSettings->ForceStopAll();
    damage_.Clear(this);
    if (Owner_ && lastStand_) Owner_->RemoveImmortal(lastStand_, this);
}

}  // namespace talvenor
