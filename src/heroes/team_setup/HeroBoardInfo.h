#pragma once

#include <memory>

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
/// Never null. Screens hold on to the one that they edit; after a rebuild they ask for it again.
using FormationRef = std::shared_ptr<Formation>;
using Formations = Map<int, FormationRef>;  // by number of the team

}  // namespace talvenor
