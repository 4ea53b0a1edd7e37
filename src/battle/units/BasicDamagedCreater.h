#pragma once

#include "battle/values/BasicAttackData.h"

namespace talvenor {

/// The damage of a normal attack before the victim's protection: the attacker's damage, a critical roll, and
/// the factor of both units' races.
struct KDamaged {
    float DamagedValue = 0;
    bool IsCritical = false;
};

struct BasicDamagedCreater {
    static constexpr float FACTOR = 2;  // of a critical hit, before the attacker's extra
    static KDamaged Attack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim);
};

}  // namespace talvenor
