/*
 * Deals one extra magical hit per LoadData, as a side effect of the first request for a skill's
 * extra value.
 */
#include "spare/skills/DorideziSign0UltimateDamageNormalize.h"

#include <algorithm>
#include <utility>

#include "battle/services/SkillDamage.h"
#include "battle/units/BaseCharacter.h"

namespace talvenor {

void DorideziSign0UltimateDamageNormalize::LoadData(const Ref<BaseCharacter>& owner,
                                                    float percentTargetMaxHealthAsBonusDame,
                                                    float percentAttackDamageCap) {
    Owner_ = owner;
    percentTargetMaxHealthAsBonusDame_ = percentTargetMaxHealthAsBonusDame;
    percentAttackDamageCap_ = percentAttackDamageCap;
    isFirstDealDame_ = true;
}

float DorideziSign0UltimateDamageNormalize::Bite(const Ref<Object>& data) {
    const Ref<ICharacter> unit = data.As<ICharacter>();
    // The exchange runs first, so the first call uses up the charge even if data is no unit. It
    // also comes before Deal, so a nested call from there returns 0.
    if (!std::exchange(isFirstDealDame_, false) || !unit || !Owner_) return 0;
    const float cap = Owner_->AttackDamage() * percentAttackDamageCap_ / 100;
    // For example, 10 percent of 3000 HP is 300, but with 100 attack and a cap of 200 percent, 200
    // is dealt.
    const float bonus = percentTargetMaxHealthAsBonusDame_ * static_cast<float>(unit->MaxHP()) / 100;
    SkillDamage::Deal(Owner_, unit, std::max(0.0f, std::min(bonus, cap)), DamageType::Magical);
    // The bonus was dealt as a hit of its own, so nothing is added to the skill's value.
    return 0;
}

}  // namespace talvenor
