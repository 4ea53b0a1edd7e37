#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// What an enemy wears, as tables write it. Numbers separated by ";", one for each gear.
struct EnemyGearJsonInfo {
    int idx = 0;  // the enemy's slot
    Text id;
    Text lv;  // stars
    Text t;   // tiers of the enhancement stones; may be missing
};

}  // namespace talvenor
