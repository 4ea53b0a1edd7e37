#pragma once

#include <memory>

#include "model/battle/BattleHeroInfo.h"

namespace talvenor {
struct BattleStatisticsHeroData;
struct PFBattleLogInfo;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// The made-up result of a battle between players that no client has fought. The stronger side is more likely
/// to win; what the heroes did is made up to fit the result.
struct EstimatedBattle {
    /// Returns the chance that the first side wins, in percent.
    static int Chance(double power, double powerOfOthers);
    static List<std::shared_ptr<BattleStatisticsHeroData>> Figures(const HeroTeam& team,
                                                                   const HeroTeam& others, bool isWon);
    /// Returns an entry about the opponent for one side's battle log. Its id is negative. Recorded battles
    /// need a positive one, so that players can watch them.
    static std::shared_ptr<PFBattleLogInfo> Log(const StoredPlayer& opponent, bool isWon);
};

}  // namespace talvenor::backend
