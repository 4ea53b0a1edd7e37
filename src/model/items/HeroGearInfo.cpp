/*
 * Describes a worn gear by four members; isRaceBonus and tier are not listed, so the description
 * leaves them out.
 */
#include "model/items/HeroGearInfo.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(HeroGearInfo,
         Member<&Self::idx>(0, "0"),
         Member<&Self::id>(1, "1"),
         Member<&Self::lv>(2, "2"),
         Member<&Self::rarity>(3, "3"));
DESCRIBE(GearRaceBonus, Member<&Self::itemId>(0), Member<&Self::raceBonus>(1));

}  // namespace talvenor
