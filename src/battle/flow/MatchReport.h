#pragma once

#include <functional>

#include "battle/flow/BattleReport.h"

namespace talvenor {

class ClientDataPlayer;
struct BattleStatisticsHeroData;
struct ConfigHeroRecord;
struct ItemInstance;

/// What matches of three battles (TeamBattles) have in common once one of these is over.
struct MatchReport {
    using Battle = BattleReport::Battle;
    /// How a hero of the player's stands in the log of a battle that he didn't have to fight.
    using Unfought = BattleStatisticsHeroData (*)(const ClientDataPlayer& me, const ItemInstance& hero,
                                                  const ConfigHeroRecord& record);

    /// Notes the battle, and those that follow and have no enemies. When the match is over, the battle bears
    /// its result, and `end` reports it; otherwise the next teams fight.
    static void Note(BattleReport& report, const Battle& battle, const List<int64_t>& ids,
                     const std::function<bool(int team)>& hasEnemies, Unfought unfought,
                     void (*end)(BattleReport&, const Battle&));
};

}  // namespace talvenor
