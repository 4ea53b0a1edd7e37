#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// What a summon draws from and what it costs.
ENUM(SummonHeroType, int, GEM, GEM_PACK10, FRIEND_POINT, FRIEND_POINT_PACK10, HERO_SCROLL, HERO_SCROLL_PACK10,
     HERO_SPECIAL_SCROLL, HERO_SPECIAL_SCROLL_PACK10, HERO_CHOICE_CARD, SUMMON_DESIRE, SUMMON_DESIRE_PACK_10,
     GEM_HEROES_OF_THE_DAY, GEM_HEROES_OF_THE_DAY_10, SCROLL_HEROES_OF_THE_DAY, SCROLL_HEROES_OF_THE_DAY_10)

ENUM(GrandSummonType, int, GEM = 0, GEM_PACK10 = 1, GRAND_SCROLL = 2, GRAND_SCROLL_PACK10 = 4)

/// What a slot of the resonance is paid with.
ENUM(ResonateBuyType, int, GEM, BLESSING_ESSENCE)

}  // namespace talvenor
