#pragma once

#include <vector>

#include "battle/board/ChessBoardHexagon.h"

namespace talvenor {

/// Finds the path of a unit to its target, cell by cell, around all other units.
class ChessFindPath {
public:
    /// Fills `path` with the cells after `from`, or leaves it empty if there is no way. A ranged unit that
    /// can't reach the target tries to reach a free cell from which it can shoot.
    static void FindPath(const ChessBoardHexagon::Map& map, Vector2Int from, Vector2Int to, int range,
                         std::vector<Vector2Int>& path);
};

}  // namespace talvenor
