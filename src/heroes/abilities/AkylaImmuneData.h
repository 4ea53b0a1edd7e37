#pragma once

#include "battle/values/SkillValues.h"

namespace talvenor {

class CCharacter;

/// Akyla's immunity to skills. Her signature item updates it, and Seth's ultimate checks it before it kills
/// her outright.
struct AkylaImmuneData {
    Ref<CCharacter> akyla;
    bool isReadyToImmuneSkill = false;
    bool isImmuneSkill = false;
    float immuneSkillDurationTimer = 0;  // seconds until the immunity ends
    float immuneSkillCooldownTimer = 0;  // after that, seconds until the next one can begin
};

}  // namespace talvenor
