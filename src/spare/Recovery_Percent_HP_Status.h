#pragma once

#include <algorithm>

#include "items/runes/RuneBehaviour.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

/// Lets its hero enter the battle with more HP: 0.2 adds a fifth of the maximum.
struct Recovery_Percent_HP_Status : RuneBehaviour {
    void OnApplyToBattleHero(BattleHeroInfo& hero) const override {
        hero.hpPercent = std::clamp(hero.hpPercent + value, 0.0f, 1.0f);
    }
};

}  // namespace talvenor
