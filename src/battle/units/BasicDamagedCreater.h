#pragma once

#include "battle/values/BasicAttackData.h"

namespace talvenor {

/// What a normal attack deals before the victim's protection: the attacker's damage, a critical roll, and
/// what its races make of the victim's.
struct KDamaged {
    float DamagedValue = 0;
    float OriginDamaged = 0;
    bool IsCritical = false;
};

struct BasicDamagedCreater {
    static constexpr float FACTOR = 2;  // of a critical hit
    static KDamaged Attack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);
    /// Nothing left to chance: critical or not as asked, whoever the victim is.
    static BasicAttackData CalculateDamaged(const Ref<BaseCharacter>& attacker, bool critical);
};

/// What a hit would take if nobody listened to it and no shield stood before the victim.
int PrevCalculateIgnoreAllBuff(const BaseCharacter& victim, float amount, DamageType type,
                               IgnoreResistant ignore = IgnoreResistant::None);

}  // namespace talvenor
