#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(LeagueTournament, int, NOVICE, BRONZE, SILVER, GOLD, PLATTINUM, DIAMOND, CHAMPION)

}  // namespace talvenor
