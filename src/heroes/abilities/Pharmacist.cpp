#include "heroes/abilities/Pharmacist.h"

#include <cmath>

#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(PharmacistAbility1,
         MEMBERS(HPTriggerEndAbility, HPConvert, Interval, CloudPoision, ExplosionVFX, RangeDamaged, Damaged,
                 DamagedExplosion, IsLevel2, CooldownExplosion, Stun));
DESCRIBE(PharmacistUltimateAbility,
         MEMBERS(percentAttackSpeedBonus, percentDefefenseBonus, percentManaRecoverBonus,
                 percentRecoveryBasedOnMissingHealthBonus, buffDuration, bubbleVfx, CameraShake));

void PharmacistAbility1::Initialize(AbilityController&) {
    if (!Owner_) return Completed();
    Use(Owner_->CurrentHpPercent() > HPTriggerEndAbility);
    hpChanges_.AddOnce(this, Owner_);
}

void PharmacistAbility1::Use(bool isUsing) {
    IsUsing_ = isUsing;
    CurrentInterval_ = CurrentCooldownExplosion_ = 0;
    TurnOff(CloudPoision);
    if (isUsing) SpawnOn(CloudPoision, Owner_, true);
}

void PharmacistAbility1::Checked(const Ref<ICharacter>&, float, float current) {
    if (IsUsing_ ? current < HPTriggerEndAbility : current > HPTriggerEndAbility) Use(!IsUsing_);
}

void PharmacistAbility1::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (!IsUsing_) return;
    CurrentInterval_ += deltaTime;
    CurrentCooldownExplosion_ += deltaTime;
    DoActions(controller, deltaTime);
}

void PharmacistAbility1::DoActions(AbilityController& controller, float) {
    if (CurrentInterval_ > Interval) {
        CurrentInterval_ = 0;
        Owner_->JustReceiveHP(-std::trunc(HPConvert * static_cast<float>(Owner_->MaxHP())));
        if (Damaged) Damaged->Act(Owner_, Find(RangeDamaged), controller.GetAllModifier());
    }
    if (IsLevel2 && CurrentCooldownExplosion_ > CooldownExplosion) Explode(controller);
}

void PharmacistAbility1::Explode(AbilityController& controller) {
    CurrentCooldownExplosion_ = 0;
    SpawnAt(ExplosionVFX, Owner_->Position());
    const Characters units = Find(RangeDamaged);
    if (DamagedExplosion) DamagedExplosion->Act(Owner_, units, controller.GetAllModifier());
    for (const Ref<ICharacter>& unit : units)
        if (unit) unit->DoStun(MakePooled<CCValueTimer>(Stun), Owner_);
}

void PharmacistAbility1::Exit(AbilityController&) {
    hpChanges_.Clear(this);
    TurnOffVFX();
}

void PharmacistUltimateAbility::Initialize(AbilityController&) {
    currentTime_ = 0;
    if (!Owner_) return Completed();
    Give(Owner_, Stat::AttackSpeed, percentAttackSpeedBonus, 0, Kind::Buff, buffDuration);
    Give(Owner_, Stat::Defense, percentDefefenseBonus, 0, Kind::Buff, buffDuration);
    recovery_.Add(Owner_, UnitNumber::PercentManaRecover, percentManaRecoverBonus);
    if (percentRecoveryBasedOnMissingHealthBonus > 0)
        Give(Owner_, Stat::RecoveryOfMissingHP, 0, percentRecoveryBasedOnMissingHealthBonus / 100, Kind::Buff,
             buffDuration);
    SpawnOn(bubbleVfx, Owner_, true);
    Shaker::Shake(CameraShake);
}

void PharmacistUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    currentTime_ += deltaTime;
    if (currentTime_ > buffDuration) Completed();
}

void PharmacistUltimateAbility::Exit(AbilityController&) {
    TakeBackAll();
    recovery_.TakeBackAll();
    TurnOff(bubbleVfx);
}

}  // namespace talvenor
