#pragma once

#include "battle/flow/FinishedBattle.h"
#include "model/battle/BattleRun.h"

namespace talvenor {

/// How a battle has left the units that go on to the next one.
struct RunReport {
    using Heroes = BattleRun::Heroes;

    /// Returns copies of the run's heroes after the battle, because the server may still refuse it. Some runs
    /// heal all heroes that are alive.
    static Heroes AfterBattle(const Heroes& run, const FinishedBattle& battle, bool healsLiving = false);
    /// Returns the state of enemies who have won, for the next try. Some runs identify them by their places.
    static Heroes Winners(const FinishedBattle& battle, bool byPlace = false);
};

}  // namespace talvenor
