#pragma once

#include <functional>

#include "battle/flow/BattleReport.h"

namespace talvenor {

/// What matches of three battles (TeamBattles) have in common once one of these is over.
struct MatchReport {
    using Battle = BattleReport::Battle;

    /// Notes the battle. Next ones without enemies count as won. When the match is over, `battle` gets its
    /// result and `end` reports it; otherwise the next teams fight.
    static void Note(BattleReport& report, const Battle& battle, const List<int64_t>& ids,
                     const std::function<bool(int team)>& hasEnemies,
                     void (*end)(BattleReport&, const Battle&));
};

}  // namespace talvenor
