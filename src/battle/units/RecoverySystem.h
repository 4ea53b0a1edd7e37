#pragma once

#include "battle/actions/SkillValues.h"

namespace talvenor {

class BaseCharacter;

/// The HP that units regain by themselves, once a second, and who is told of it.
struct RecoverySystem {
    static HealingValue Recover(const Ref<BaseCharacter>& unit);
};

}  // namespace talvenor
