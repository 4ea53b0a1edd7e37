#pragma once

#include "battle/values/SkillValues.h"

namespace talvenor {

class CCharacter;

/// How far Akyla's immunity to skills is; her signature keeps it, and those who kill at one blow ask it.
struct AkylaImmuneData {
    Ref<CCharacter> akyla;
    bool isReadyToImmuneSkill = false;
    bool isImmuneSkill = false;
    float immuneSkillDurationTimer = 0;  // seconds left of it
    float immuneSkillCooldownTimer = 0;  // and until the next one
};

}  // namespace talvenor
