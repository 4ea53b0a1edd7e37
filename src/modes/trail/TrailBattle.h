#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// Leaves the trail's screen, and lets the player set up a team for a floor. With `playerToHelp`, this is the
/// floor of another player, who has called for help.
void SetUpTrailBattle(int floor, const Text& playerToHelp = {});

}  // namespace talvenor
