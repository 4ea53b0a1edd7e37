#include "heroes/abilities/Timble.h"

#include <algorithm>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(TimbleShieldByAttackOrDefense, Extends<KSkill::BuffShield>());
DESCRIBE(TimbleAbility1,
         MEMBERS(maxStack, stackDuration, percentRecoveryBonusPerStack, percentDefenseBonusPerStack,
                 isAbilityLv3, timbleShieldConfig, shieldCooldown));
DESCRIBE(TimblePassive1Level3, Extends<KSkill::ReactiveArmor>(), MEMBERS(subAction));

// --- Hardening

void TimbleAbility1::Initialize(AbilityController&) {
    currentStack_ = 0;
    currentStackDuration_ = currentShieldCooldown_ = 0;
    isShielded_ = false;
    if (!Owner_) return Completed();
    recovery_ = MakePooled<BuffTimer_>(AbilityManager::TIME_BATTLE, 0.0f, 0.0f);
    defense_ = MakePooled<BuffTimer_>(AbilityManager::TIME_BATTLE, 0.0f, 0.0f);
    Owner_->Give(Stat::RecoveryOfMissingHP, recovery_, this);
    Owner_->Give(Stat::Defense, defense_, this);
    Owner_->OnTakeNormalAttackData.Remove<&TimbleAbility1::OnReceiveNormalAttack>(this);
    Owner_->OnTakeNormalAttackData.Add<&TimbleAbility1::OnReceiveNormalAttack>(this);
}

void TimbleAbility1::OnReceiveNormalAttack(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&,
                                           BasicAttackData&) {
    UpdateStack(std::min(currentStack_ + 1, maxStack));
}

void TimbleAbility1::UpdateStack(int count) {
    currentStackDuration_ = stackDuration;
    currentStack_ = count;
    recovery_->flatValue = percentRecoveryBonusPerStack / 100 * static_cast<float>(count);
    defense_->percent = percentDefenseBonusPerStack * static_cast<float>(count);
}

void TimbleAbility1::DoUpdate(AbilityController&, float deltaTime) {
    if (!Owner_) return Completed();
    if (currentStack_ > 0 && (currentStackDuration_ -= deltaTime) <= 0) UpdateStack(0);
    if (!isAbilityLv3 || !timbleShieldConfig) return;
    currentShieldCooldown_ -= deltaTime;
    if (isShielded_) timbleShieldConfig->DoUpdate(Owner_, {Owner_}, deltaTime, {});
    if (isShielded_ && !timbleShieldConfig->IsContains(Owner_)) {
        isShielded_ = false;
        currentShieldCooldown_ = shieldCooldown;
    }
    if (currentStack_ < maxStack || isShielded_ || currentShieldCooldown_ > 0 || Owner_->IsDied()) return;
    timbleShieldConfig->Start(Owner_, {Owner_}, {});
    isShielded_ = true;
}

void TimbleAbility1::Exit(AbilityController&) {
    if (isShielded_) timbleShieldConfig->Reset();
    if (!Owner_) return;
    Owner_->OnTakeNormalAttackData.Remove<&TimbleAbility1::OnReceiveNormalAttack>(this);
    Owner_->TakeBack(Stat::RecoveryOfMissingHP, recovery_, this);
    Owner_->TakeBack(Stat::Defense, defense_, this);
}

// --- With further actions

void TimblePassive1Level3::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    caster_ = caster;
    extra_ = extra;
    ReactiveArmor::Act(caster, targets, extra);
}

void TimblePassive1Level3::DoWhenReachMaxStack(const Ref<ICharacter>& unit) {
    Running& started = running_.emplace_back(unit, subAction);
    started.action.OwnActions();
    started.action.DoSubAct(caster_, {unit}, extra_);
}

void TimblePassive1Level3::RemoveStack(const Ref<ICharacter>& unit) {
    ReactiveArmor::RemoveStack(unit);
    for (Running& each : running_)
        if (each.unit == unit) each.action.ResetSubAct();
    std::erase_if(running_, [&](const Running& each) { return each.unit == unit; });
}

void TimblePassive1Level3::DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                                    const Visitors& extra) {
    ReactiveArmor::DoUpdate(caster, targets, deltaTime, extra);
    for (Running& each : running_)
        if (!each.action.IsCompleted()) each.action.DoSubUpdate(caster, {each.unit}, deltaTime, extra);
}

void TimblePassive1Level3::Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    for (Running& each : running_) each.action.RemoveSubAct(caster, {each.unit}, extra);
    ReactiveArmor::Remove(caster, targets, extra);
}

void TimblePassive1Level3::Reset() {
    ReactiveArmor::Reset();
    for (Running& each : running_) each.action.ResetSubAct();
    running_.clear();
}

}  // namespace talvenor
