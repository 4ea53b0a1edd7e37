#include "modes/tower/TowerRaceMode.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(TowerRaceMode, Member<&TowerRaceMode::countFloorFinished>(0, "0"),
         Member<&TowerRaceMode::nextReset>(1, "1"));

}  // namespace talvenor
