#pragma once

#include "model/battle/BattleResult.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

struct FinishedBattle;
struct PlayerNotice;

/// How often the player lost in a mode in a row before this battle, and whether this is the player's first
/// defeat in it.
struct Losses {
    int before = 0;
    bool isFirst = false;

    /// Counts a battle. The defeats in a row are only counted on this device. `first` is the member of
    /// PlayerNotice that tells whether the player has ever lost in this mode.
    static Losses Count(const char* preference, BattleResult result, int PlayerNotice::*first = nullptr);
    /// Reports a defeat to the analytics services if it is the first, or the second or third in a row. Only
    /// call it after a defeat.
    void Report(auto first, auto second, auto third) const {
        if (isFirst) first();
        if (before == 1) second();
        if (before == 2) third();
    }
};

/// Returns the player's best heroes in a battle, for the analytics services.
GameAnalytic::BestHeroes BestHeroesOf(const FinishedBattle& battle);

}  // namespace talvenor
