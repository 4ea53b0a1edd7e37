#pragma once

#include "battle/flow/FinishedBattle.h"
#include "model/battle/BattleRun.h"

namespace talvenor {

/// The state in which units go on to the next battle of a run.
struct RunReport {
    using Heroes = BattleRun::Heroes;

    /// Returns copies of the run's heroes after the battle, because the server may still refuse it. Some runs
    /// heal all heroes that are alive.
    static Heroes HeroesAfterBattle(const Heroes& run, const FinishedBattle& battle,
                                    bool healsLiving = false);
    /// Returns the state of enemies who have won, for the next try. Some runs identify them by their places.
    static Heroes Winners(const FinishedBattle& battle, bool byPlace = false);
};

}  // namespace talvenor
