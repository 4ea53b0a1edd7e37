#pragma once

#include <algorithm>

#include "items/runes/RuneBehaviour.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

/// Adds to the HP in its hero's battle data: 0.2 is a fifth of the maximum.
struct Recovery_Percent_HP_Status : RuneBehaviour {
    void OnApplyToBattleHero(BattleHeroInfo& hero) const override {
        hero.hpPercent = std::clamp(hero.hpPercent + value, 0.0f, 1.0f);
    }
};

}  // namespace talvenor
