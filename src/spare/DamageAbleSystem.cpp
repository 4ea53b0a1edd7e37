/*
 * Takes HP off a victim and reports it in a fixed order: a critical hit first, then the expected
 * change in percent, then the real change in HP.
 */
#include "spare/DamageAbleSystem.h"

#include "battle/services/DamageListeners.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"

namespace talvenor {

int DamageAbleSystem::Result(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim, int hpLost,
                             bool isCritical) {
    if (isCritical) ListenCriticalDamageAble::Notify(attacker, victim, hpLost);
    const float before = victim->CurrentHp(), lost = static_cast<float>(hpLost);
    // At least 1, because it is a divisor below.
    const float most = static_cast<float>(std::max(1, victim->MaxHP()));
    // Must run before the HP changes. The forecast isn't limited: losing 100 of 50 HP with a
    // maximum of 400 gives -12.
    victim->OnPrevCalculateHp(victim, TruncToInt(victim->CurrentHpPercent()),
                              TruncToInt((before - lost) * 100 / most));
    victim->GetAbsorbDamaged(lost);
    victim->OnCurrentHPChange(victim, TruncToInt(before), TruncToInt(victim->CurrentHp()));
    return hpLost;
}

}  // namespace talvenor
