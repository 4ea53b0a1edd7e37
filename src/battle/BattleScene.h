#pragma once

namespace talvenor {

/// Builds the board, its camera and the managers that run a fight, as a part of the scene that is loading.
void BuildBattlefield();

}  // namespace talvenor
