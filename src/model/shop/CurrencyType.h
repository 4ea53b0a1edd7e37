#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(CurrencyType, int, GOLD, GEM, HERO_EXP, HERO_ESSENCE, HERO_COIN, GLADIATOR_COIN, CHALLENGER_COIN,
     BLESSING_ESSENCE, CLAN_COIN, FAME_POINT)

}  // namespace talvenor
