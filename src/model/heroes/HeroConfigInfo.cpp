#include "model/heroes/HeroConfigInfo.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(HeroConfigInfo,
         Member<&Self::id>(0, "i"),
         Member<&Self::level>(1, "l"),
         Member<&Self::tier>(2, "t"),
         Member<&Self::division>(3, "d"),
         Member<&Self::listGearEquipped>(4, "g"),
         Member<&Self::levelSign>(5, "sig"));

BattleHeroInfo HeroConfigInfo::ToBattleHeroInfo() const {
    return {.id = id,
            .level = level,
            .tier = tier,
            .division = division,
            .listGearEquipped = listGearEquipped,
            .signatureLevel = levelSign};
}

}  // namespace talvenor
