#pragma once

#include <memory>

#include "model/battle/BattleHeroInfo.h"

namespace talvenor {
struct BattleStatisticsHeroData;
struct PFBattleLogInfo;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// A battle between players that nobody has watched. Who wins is decided by power, and a little by luck; what
/// the heroes did is made up so that it fits the result.
struct AssumedBattle {
    /// How often out of 100 the first side wins.
    static int Chance(double power, double powerOfOthers);
    static List<std::shared_ptr<BattleStatisticsHeroData>> Figures(const HeroTeam& team,
                                                                   const HeroTeam& others, bool isWon);
    /// An entry for the log of one side, about the other one. Recordings have numbers above 0, and there is
    /// none.
    static std::shared_ptr<PFBattleLogInfo> Log(const StoredPlayer& opponent, bool isWon);
};

}  // namespace talvenor::backend
