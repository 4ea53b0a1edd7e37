#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// Leaves the trail's screen and sets up the team for one of its floors: the player's own, or that of
/// somebody who has called for help.
void SetUpTrailBattle(int floor, const Text& playerToHelp = {});

}  // namespace talvenor
