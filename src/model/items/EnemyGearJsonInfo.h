#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// What an enemy wears, as tables write it. Each text has a number for each gear, separated by ";".
struct EnemyGearJsonInfo {
    int idx = 0;  // the enemy's slot
    Text id;
    Text lv;  // stars
    Text t;   // tiers of the enhancement stones; may be missing
};

}  // namespace talvenor
