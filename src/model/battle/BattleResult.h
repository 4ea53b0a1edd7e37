#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

ENUM(BattleResult, int, NONE = -1, WIN = 0, LOSE = 1)

}  // namespace talvenor
