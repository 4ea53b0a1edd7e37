#pragma once

#include <functional>

#include "battle/flow/BattleReport.h"

namespace talvenor {

/// Reports battles of matches that consist of three battles (TeamBattles).
struct MatchReport {
    using Battle = BattleReport::Battle;

    /// Adds a finished battle to its match. Following battles without enemies count as won. When the match is
    /// over, `battle` gets the result of the match and `end` reports it; otherwise the next teams fight.
    static void Note(BattleReport& report, const Battle& battle, const List<int64_t>& ids,
                     const std::function<bool(int team)>& hasEnemies,
                     void (*end)(BattleReport&, const Battle&));
};

}  // namespace talvenor
