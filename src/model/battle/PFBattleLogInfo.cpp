#include "model/battle/PFBattleLogInfo.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleStatisticsHeroData.h"

namespace talvenor {

DESCRIBE(PFBattleLogInfo,
         Member<&Self::battleId>(0, "i"),
         Member<&Self::opponentId>(1, "o"),
         Member<&Self::opponentName>(2, "n"),
         Member<&Self::isPlayerWin>(3, "b"),
         Member<&Self::opponentLevel>(4, "l"),
         Member<&Self::pointChanged>(5, "p"),
         Member<&Self::time>(6, "t"),
         Member<&Self::avatar>(7, "a"),
         Member<&Self::revenge>(8, "r"),
         Member<&Self::playerStatistics>(9, "x"),
         Member<&Self::opponentStatistics>(10, "y"),
         Member<&Self::gameMode>(11, "g"),
         Member<&Self::frame>(12, "f"),
         Member<&Self::playerPoint>(13, "pp"),
         Member<&Self::opponentPoint>(14, "op"));

namespace {

using Hero = std::shared_ptr<BattleStatisticsHeroData>;

Hero Best(const List<Hero>& heroes, int BattleStatisticsHeroData::*number) {
    Hero best;
    for (const Hero& hero : heroes)
        if (hero && (!best || (*hero).*number > (*best).*number)) best = hero;
    return best;
}

}  // namespace

Hero PFBattleLogInfo::GetPlayerHeroDealHighestDamage() const {
    return Best(playerStatistics, &BattleStatisticsHeroData::dealDamage);
}
Hero PFBattleLogInfo::GetPlayerHeroHighestAmountHealed() const {
    return Best(playerStatistics, &BattleStatisticsHeroData::heal);
}
Hero PFBattleLogInfo::GetPlayerHeroHighestTakenDamage() const {
    return Best(playerStatistics, &BattleStatisticsHeroData::takeDamage);
}

}  // namespace talvenor
