#include "model/modes/TowerRaceMode.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(TowerRaceMode, Member<&Self::countFloorFinished>(0, "0"), Member<&Self::nextReset>(1, "1"));

}  // namespace talvenor
