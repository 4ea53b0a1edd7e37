/*
 * Describes each field of a battle log entry with a number and a short key, and picks the player's
 * best hero by damage dealt, healing or damage taken. The three getters share one search and
 * differ only in the number it compares.
 */
#include "battle/PFBattleLogInfo.h"

#include "battle/BattleStatisticsHeroData.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(PFBattleLogInfo, Member<&PFBattleLogInfo::battleId>(0, "i"),
         Member<&PFBattleLogInfo::opponentId>(1, "o"), Member<&PFBattleLogInfo::opponentName>(2, "n"),
         Member<&PFBattleLogInfo::isPlayerWin>(3, "b"), Member<&PFBattleLogInfo::opponentLevel>(4, "l"),
         Member<&PFBattleLogInfo::pointChanged>(5, "p"), Member<&PFBattleLogInfo::time>(6, "t"),
         Member<&PFBattleLogInfo::avatar>(7, "a"), Member<&PFBattleLogInfo::revenge>(8, "r"),
         Member<&PFBattleLogInfo::playerStatistics>(9, "x"),
         Member<&PFBattleLogInfo::opponentStatistics>(10, "y"), Member<&PFBattleLogInfo::gameMode>(11, "g"),
         Member<&PFBattleLogInfo::frame>(12, "f"), Member<&PFBattleLogInfo::playerPoint>(13, "pp"),
         Member<&PFBattleLogInfo::opponentPoint>(14, "op"));

namespace {

using Hero = std::shared_ptr<BattleStatisticsHeroData>;

// Skips null entries and replaces the best only for a strictly greater number, so the first of
// equals wins: 50, 80, 80 gives the second hero. An empty list, or one of nulls, gives null.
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
