#include "model/battle/BattleHeroInfo.h"

#include "engine/describe/Describe.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(BattleHeroInfo,
         Member<&Self::idx>(0, "0"),
         Member<&Self::id>(1, "1"),
         Member<&Self::instanceId>(2, "2"),
         Member<&Self::level>(3, "3"),
         Member<&Self::tier>(4, "4"),
         Member<&Self::division>(5, "5"),
         Member<&Self::listGearEquipped>(6, "6"),
         Member<&Self::hpPercent>(7, "7"),
         Member<&Self::mana>(8, "8"),
         Member<&Self::status>(9, "9"),
         Member<&Self::levelStrengthen>(10, "10"),
         Member<&Self::damageBoostPercent>(11, "11"),
         Member<&Self::signatureLevel>(12, "12"),
         Member<&Self::levelTree>(13, "13"),
         Member<&Self::skinId>(14, "14"));

}  // namespace talvenor
