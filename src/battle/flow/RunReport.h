#pragma once

#include "battle/flow/FinishedBattle.h"
#include "model/battle/BattleRun.h"

namespace talvenor {

/// How a battle has left those who go on to the next one.
struct RunReport {
    using Heroes = BattleRun::Heroes;

    /// The heroes of a run after the battle. They are copies: the server may refuse it. Some runs heal
    /// everybody who lives.
    static Heroes AfterBattle(const Heroes& run, const FinishedBattle& battle, bool healsLiving = false);
    /// Enemies who have won stay as they are for the next try. Some runs know them by their places.
    static Heroes Winners(const FinishedBattle& battle, bool byPlace = false);
};

}  // namespace talvenor
