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

// --- Ability "Hardening"

void TimbleAbility1::Initialize(AbilityController&) {
    currentStack_ = 0;
    currentStackDuration_ = currentShieldCooldown_ = 0;
    isShielded_ = false;
    if (!Owner_) return Completed();
    recovery_ = Give(Owner_, Stat::RecoveryOfMissingHP, 0, 0, Kind::Buff);
    defense_ = Give(Owner_, Stat::Defense, 0, 0, Kind::Buff);
    blows_.AddOnce(this, Owner_);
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
    blows_.Clear(this);
    TakeBackAll();
}

}  // namespace talvenor
