#include "model/battle/BattleStatisticsHeroData.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

DESCRIBE(BattleStatisticsHeroData,
         Member<&Self::heroId>(0, "i"),
         Member<&Self::level>(1, "l"),
         Member<&Self::tier>(2, "t"),
         Member<&Self::division>(3, "d"),
         Member<&Self::dealDamage>(4, "m"),
         Member<&Self::heal>(5, "h"),
         Member<&Self::takeDamage>(6, "k"),
         Member<&Self::idxFormation>(7, "f"),
         Member<&Self::skinId>(8, "s"));

BattleHeroInfo BattleStatisticsHeroData::ToBattleHeroInfo() const {
    return {.idx = idxFormation,
            .id = heroId,
            .level = level,
            .tier = tier,
            .division = division,
            .skinId = skinId};
}

}  // namespace talvenor
