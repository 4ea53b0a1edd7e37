#include "spare/AStarGrid.h"

#include <algorithm>
#include <cstdlib>
#include <limits>
#include <queue>
#include <stdexcept>

#include "engine/core/Log.h"
#include "spare/ExtensionMethods.h"

namespace talvenor {
namespace {

constexpr Vector2Int kNoCell{-1, -1};

/// Returns the cost of the way: 10 for a step to the side, 14 for a diagonal one.
int Distance(Vector2Int a, Vector2Int b) {
    int x = std::abs(a.x - b.x), y = std::abs(a.y - b.y);
    return 14 * std::min(x, y) + 10 * std::abs(x - y);
}

}  // namespace

List<Vector2Int> AStarGrid::FindPath(Grid<int>& map, Vector2Int from, Vector2Int to) {
    if (from == kNoCell || to == kNoCell) return kEmpty;
    auto isOnMap = [&](Vector2Int cell) {
        return cell.x >= 0 && cell.x < map.Rows() && cell.y >= 0 && cell.y < map.Columns();
    };
    if (!isOnMap(from) || !isOnMap(to)) throw std::out_of_range("the way leads off the map");
    map(to.x, to.y) = 0;
    nodes_ = Grid<Node>(map.Rows(), map.Columns());
    for (Node& node : nodes_.Cells()) node.cost = std::numeric_limits<int>::max();

    struct Open {
        int estimate;
        Vector2Int cell;
        bool operator<(const Open& other) const {
            return estimate > other.estimate;
        }  // the lowest estimate comes first
    };
    std::priority_queue<Open> open;
    nodes_(from.x, from.y).cost = 0;
    open.push({Distance(from, to), from});
    while (!open.empty()) {
        Vector2Int cell = open.top().cell;
        open.pop();
        if (std::exchange(nodes_(cell.x, cell.y).isClosed, true)) continue;
        if (cell == to) break;
        for (int x = cell.x - 1; x <= cell.x + 1; ++x)
            for (int y = cell.y - 1; y <= cell.y + 1; ++y) {
                Vector2Int next{x, y};
                if (!isOnMap(next) || map(x, y) != 0) continue;
                int cost = nodes_(cell.x, cell.y).cost + Distance(cell, next);
                if (cost >= nodes_(x, y).cost) continue;
                nodes_(x, y) = {cost, cell};
                open.push({cost + Distance(next, to), next});
            }
    }

    List<Vector2Int> path = kEmpty;
    if (from == to) return path;
    if (!nodes_(to.x, to.y).isClosed) {
        LogError("there is no path from {} to {} on map {}", ToString(from), ToString(to),
                 Extensions::ArrayToString(map));
        return path;
    }
    for (Vector2Int cell = to; !(cell == from); cell = nodes_(cell.x, cell.y).cameFrom) path.push_back(cell);
    std::ranges::reverse(path);
    return path;
}

}  // namespace talvenor
