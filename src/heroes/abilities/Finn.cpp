#include "heroes/abilities/Finn.h"

#include <algorithm>

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(FinnAbility1,
         MEMBERS(attackDamageBonusPerStack, attackDamageBonusCap, attackSpeedBonusPerStack,
                 attackSpeedBonusCap));

void FinnAbility1::Initialize(AbilityController&) {
    stackCountPerAttack = 1;
    isMaxStack = false;
    if (!Owner_) return Completed();
    damage_ = MakePooled<SoftCCValueTimer>(AbilityManager::TIME_BATTLE, 0.0f, 0.0f);
    speed_ = MakePooled<SoftCCValueTimer>(AbilityManager::TIME_BATTLE, 0.0f, 0.0f);
    Owner_->Give(Stat::AttackDamage, damage_, this);
    Owner_->Give(Stat::AttackSpeed, speed_, this);
    blows_.AddOnce(this, Owner_);
}

void FinnAbility1::OnAttack(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData&) {
    const auto warm = [this](SoftCCValueTimer& token, float step, float cap) {
        token.percent = std::min(cap, token.percent + step * static_cast<float>(stackCountPerAttack));
        return token.percent >= cap;
    };
    const bool isStrongest = warm(*damage_, attackDamageBonusPerStack, attackDamageBonusCap);
    isMaxStack = warm(*speed_, attackSpeedBonusPerStack, attackSpeedBonusCap) && isStrongest;
    if (isMaxStack) blows_.Clear(this);
}

// Keeps Finn's bonuses when the ability ends. They only stop growing.
void FinnAbility1::Exit(AbilityController&) { blows_.Clear(this); }

float FinnUltimateDamageNormalize::CalculateExtraWithData(DamagedHasVistior&, const Ref<Object>& data) {
    if (!std::exchange(isMainTarget, false)) return 0;
    const Ref<ICharacter> unit = data.As<ICharacter>();
    if (!unit) return 0;
    GrievousWoundsManager::Apply(nullptr, unit, GrievousWounds_.DeepCopy());
    const float lost = static_cast<float>(unit->MaxHP()) - unit->CurrentHp();
    return Result(lost * percentBonusByLostHp / 100);
}

}  // namespace talvenor
