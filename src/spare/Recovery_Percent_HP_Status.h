#pragma once

#include <algorithm>

#include "items/runes/RuneBehaviour.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

/// Its hero enters the battle with more of its HP: 0.2 is a fifth of them all.
struct Recovery_Percent_HP_Status : RuneBehaviour {
    void OnApplyToBattleHero(BattleHeroInfo& hero) const override {
        hero.hpPercent = std::clamp(hero.hpPercent + value, 0.0f, 1.0f);
    }
};

}  // namespace talvenor
