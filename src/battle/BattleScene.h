#pragma once

namespace talvenor {

/// Builds the board, the view of it and whoever runs a fight there, as a part of the scene that is loading.
void BuildBattlefield();

}  // namespace talvenor
