#include "items/HeroGearInfo.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(HeroGearInfo, Member<&HeroGearInfo::idx>(0, "0"), Member<&HeroGearInfo::id>(1, "1"),
         Member<&HeroGearInfo::lv>(2, "2"), Member<&HeroGearInfo::rarity>(3, "3"));
DESCRIBE(GearRaceBonus, Member<&GearRaceBonus::itemId>(0), Member<&GearRaceBonus::raceBonus>(1));

}  // namespace talvenor
