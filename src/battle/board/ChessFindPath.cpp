/*
 * Plans a unit's walk from one cell to another. FindPath answers a neighbouring target at once and
 * otherwise runs Search on the map. If that finds no way and the range is at least 2, it asks the
 * board for a free cell in range of the target and searches again towards that. The result is
 * handed back in `path` alone, and no state is kept between calls.
 */
#include "battle/board/ChessFindPath.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"

namespace talvenor {
namespace {

constexpr int kCells = ChessBoardHexagon::COLUMN * ChessBoardHexagon::ROW;
int IndexOf(Vector2Int cell) { return cell.x * ChessBoardHexagon::ROW + cell.y; }

/// Finds the shortest path with a breadth-first search. The path can't cross taken cells, but it may end on
/// one, the target's. Among equally short paths, the order of the neighbour steps decides.
void Search(const ChessBoardHexagon::Map& map, Vector2Int from, Vector2Int to,
            std::vector<Vector2Int>& path) {
    path.clear();
    if (!BoardGeometryHexagon::CheckValidGrid(from)) return;
    struct Node {
        Vector2Int cell;
        int parent;
    };
    // Serves as both queue and search tree. A cell is marked in `reached` before it is added, so
    // it enters at most once and the array can't overflow.
    Node nodes[kCells + 2];
    bool reached[kCells] = {};
    int count = 0;
    nodes[count++] = {from, -1};
    reached[IndexOf(from)] = true;
    for (int at = 0; at < count; ++at) {
        Vector2Int cell = nodes[at].cell;
        for (Vector2Int step : BoardGeometryHexagon::NEIGHTBOR_HEX[cell.y % 2]) {
            Vector2Int next{cell.x + step.x, cell.y + step.y};
            // Tested before the map is read, or else a target that stands on its own cell could
            // never be reached.
            if (next == to) {
                path.push_back(to);
                // The start has parent -1, so the walk back stops before adding it. For a way A,
                // B, C this collects C, B, which is then reversed to B, C.
                for (int back = at; nodes[back].parent >= 0; back = nodes[back].parent)
                    path.push_back(nodes[back].cell);
                std::ranges::reverse(path);
                return;
            }
            if (!BoardGeometryHexagon::CheckValidGrid(next) || map[next.x][next.y] != 0 ||
                reached[IndexOf(next)])
                continue;
            reached[IndexOf(next)] = true;
            nodes[count++] = {next, at};
        }
    }
}

}  // namespace

void ChessFindPath::FindPath(const ChessBoardHexagon::Map& map, Vector2Int from, Vector2Int to, int range,
                             std::vector<Vector2Int>& path) {
    if (BoardGeometryHexagon::AreNeighbours(from, to, 1)) {
        path.assign(1, to);
        return;
    }
    Search(map, from, to, path);
    if (range < 2 || !path.empty()) return;
    const ChessPiece* cell = Board().FindNearestEmptySquareCanAttackTo(to, range);
    if (!cell) return;
    if (BoardGeometryHexagon::AreNeighbours(from, cell->GridPoint(), 1)) {
        path.assign(1, cell->GridPoint());
    } else {
        Search(map, from, cell->GridPoint(), path);
    }
}

}  // namespace talvenor
