#pragma once

#include "engine/math/Vector.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Where a hero stands on the board.
struct HeroBoardInfo {
    int id = 0;
    Text instanceId;
    Vector2Int gridPoint;
};

using Formation = Map<int, HeroBoardInfo>;  // by slot
using Formations = Map<int, Formation>;     // by number of the team

}  // namespace talvenor
