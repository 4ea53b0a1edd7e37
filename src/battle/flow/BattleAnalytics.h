#pragma once

#include "model/battle/BattleResult.h"
#include "platform/GameAnalytic.h"

namespace talvenor {

struct FinishedBattle;
struct PlayerNotice;

/// How often a mode was lost in a row before this battle, and whether it was never lost before it.
struct Losses {
    int before = 0;
    bool isFirst = false;

    /// Counts this battle, on this device only. `first` is the player's notice of whether the mode was ever
    /// lost.
    static Losses Count(const char* preference, BattleResult result, int PlayerNotice::*first = nullptr);
    /// Reports the first three losses to the analytics services, with a function for each.
    void Tell(auto first, auto second, auto third) const {
        if (isFirst) first();
        if (before == 1) second();
        if (before == 2) third();
    }
};

/// The player's best heroes in a battle, for the analytics services.
GameAnalytic::Tops TopsOf(const FinishedBattle& battle);

}  // namespace talvenor
