#pragma once

#include <vector>

#include "battle/board/ChessBoardHexagon.h"

namespace talvenor {

/// The way of a unit to its target, cell by cell, around everybody else.
class ChessFindPath {
public:
    /// Fills `path` with the steps after `from`; empty when there is no way. A ranged unit that finds none
    /// heads for a free cell it can shoot from.
    static void FindPath(const ChessBoardHexagon::Map& map, Vector2Int from, Vector2Int to, int range,
                         std::vector<Vector2Int>& path);
};

}  // namespace talvenor
