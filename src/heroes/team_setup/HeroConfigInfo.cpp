#include "heroes/team_setup/HeroConfigInfo.h"

#include "engine/describe/Describe.h"
#include "items/HeroGearInfo.h"

namespace talvenor {

DESCRIBE(HeroConfigInfo, Member<&HeroConfigInfo::id>(0, "i"), Member<&HeroConfigInfo::level>(1, "l"),
         Member<&HeroConfigInfo::tier>(2, "t"), Member<&HeroConfigInfo::division>(3, "d"),
         Member<&HeroConfigInfo::listGearEquipped>(4, "g"), Member<&HeroConfigInfo::levelSign>(5, "sig"));

}  // namespace talvenor
