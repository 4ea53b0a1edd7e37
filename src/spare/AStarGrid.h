#pragma once

#include "engine/math/Vector.h"
#include "engine/values/Grid.h"
#include "engine/values/List.h"

namespace talvenor {

/// Finds paths on a map of cells at (x, y), where 0 is a free cell.
class IPathFinder {
public:
    virtual ~IPathFinder() = default;
    /// Returns the cells after `from`, up to and with `to`, or nothing if there is no path.
    virtual List<Vector2Int> FindPath(Grid<int>& map, Vector2Int from, Vector2Int to) = 0;
};

/// Finds paths on squares, with steps to all eight neighbours.
class AStarGrid : public IPathFinder {
public:
    /// Treats the cell `to` as free, and leaves it free on the caller's map.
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
