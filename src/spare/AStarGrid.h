#pragma once

#include "engine/math/Vector.h"
#include "engine/values/Grid.h"
#include "engine/values/List.h"

namespace talvenor {

/// Finds ways on a map whose taken cells hold 1 and whose free ones hold 0, at (x, y).
class IPathFinder {
public:
    virtual ~IPathFinder() = default;
    /// The cells after `from`, up to and with `to`. Empty when there is no way.
    virtual List<Vector2Int> FindPath(Grid<int>& map, Vector2Int from, Vector2Int to) = 0;
};

/// On squares, to all eight neighbours.
class AStarGrid : public IPathFinder {
public:
    /// The cell to reach counts as free, also on the caller's map afterwards.
    List<Vector2Int> FindPath(Grid<int>& map, Vector2Int from, Vector2Int to) override;

private:
    struct Node {
        int cost = 0;
        Vector2Int cameFrom;
        bool isClosed = false;
    };
    Grid<Node> nodes_;
};

}  // namespace talvenor
