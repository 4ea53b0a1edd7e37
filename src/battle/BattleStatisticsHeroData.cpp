#include "battle/BattleStatisticsHeroData.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(BattleStatisticsHeroData, Member<&BattleStatisticsHeroData::heroId>(0, "i"),
         Member<&BattleStatisticsHeroData::level>(1, "l"), Member<&BattleStatisticsHeroData::tier>(2, "t"),
         Member<&BattleStatisticsHeroData::division>(3, "d"),
         Member<&BattleStatisticsHeroData::dealDamage>(4, "m"),
         Member<&BattleStatisticsHeroData::heal>(5, "h"),
         Member<&BattleStatisticsHeroData::takeDamage>(6, "k"),
         Member<&BattleStatisticsHeroData::idxFormation>(7, "f"),
         Member<&BattleStatisticsHeroData::skinId>(8, "s"));

}  // namespace talvenor
