#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// What an artifact gives at one of its stars.
struct ArtifactAttribute {
    int UI_HP = 0;
    int UI_ATTACK_DAMAGE = 0;
    float UI_ATTACK_SPEED = 0;
    float UI_CRITICAL_RATE_PERCENT = 0;
    int UI_DEFENSE = 0;
    float UI_EVASION_PERCENT = 0;
    int UI_RECOVERY = 0;
    float UI_LIFE_LEECH = 0;
    float UI_MAGICAL_DAMAGE_R_PERCENT = 0;
    float UI_PHYSICAL_DAMAGE_R_PERCENT = 0;
    float UI_BONUS_MAX_HP_PERCENT = 0;
    float UI_BONUS_ATK_DAMAGE_PERCENT = 0;
    float UI_BONUS_DEFENSE_PERCENT = 0;
    int canEquiped = 0;  // how many heroes can wear it at the same time
};

struct ArtifactDesc {
    Text icon;
    Text fragmentId, fragmentIcon, fragmentDesc;
    Text effect1, effect2, effect3;
    List<int> unlockLevel;
};

}  // namespace talvenor
