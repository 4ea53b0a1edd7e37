#include "items/runes/Deal_Damage_Percent.h"

#include <utility>

#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor {

void Deal_Damage_Percent::OnInit() {
    constexpr float kWholeBattle = 99;  // seconds
    OnDestroy();
    if (!Target) return;
    const auto own = static_cast<float>(Target->charAttr->baseAttr.atkDamage);
    strength_ = MakePooled<SoftCCValueTimer>(kWholeBattle, 0.0f, value / 100 * own);
    Target->Give(Stat::AttackDamage, strength_, Target);
}

void Deal_Damage_Percent::OnDestroy() {
    const SoftToken given = std::exchange(strength_, nullptr);
    if (given && Target) Target->TakeBack(Stat::AttackDamage, given, Target);
}

}  // namespace talvenor
