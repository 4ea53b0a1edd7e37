#include "model/modes/GameMatrixBoardHelper.h"

#include <cstdlib>
#include <limits>

#include "model/modes/MatrixFloor.h"

namespace talvenor {

using Helper = GameMatrixBoardHelper;

List<EMatrixTile> Helper::ListEnemiesTile() {
    List<EMatrixTile> enemies = kEmpty;
    for (const auto& entry : NamesOf<EMatrixTile>().entries)
        if (const auto tile = static_cast<EMatrixTile>(entry.value); IsEnemyTile(tile))
            enemies.push_back(tile);
    return enemies;
}

int Helper::IndexOf(const Grid<EMatrixTile>& grid, int row, int column) {
    const bool isOutOfBoard = row < 0 || column < 0 || row >= grid.Rows() || column >= grid.Columns();
    return isOutOfBoard ? -1 : row * grid.Columns() + column;
}

int Helper::Step(const Grid<EMatrixTile>& grid, int tile, int rows, int columns) {
    if (tile < 0 || grid.Columns() == 0) return -1;
    return IndexOf(grid, tile / grid.Columns() + rows, tile % grid.Columns() + columns);
}

static constexpr struct {
    int rows, columns;
} kAround[] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}, {1, 1}, {-1, 1}, {-1, -1}, {1, -1}};

static List<int> Neighbours(const Grid<EMatrixTile>& grid, int tile, int count) {
    List<int> tiles = kEmpty;
    for (int i = 0; i < count; ++i)
        if (const int next = Helper::Step(grid, tile, kAround[i].rows, kAround[i].columns); next >= 0)
            tiles.push_back(next);
    return tiles;
}
List<int> Helper::Beside(const Grid<EMatrixTile>& grid, int tile) { return Neighbours(grid, tile, 4); }
List<int> Helper::Around(const Grid<EMatrixTile>& grid, int tile) { return Neighbours(grid, tile, 8); }

Grid<bool> Helper::FindReachable(const Grid<EMatrixTile>& grid, const List<int>& sources,
                                 const List<int>& ignored) {
    Grid<bool> reached(grid.Rows(), grid.Columns());
    List<int> open = kEmpty;
    const auto reach = [&](int tile, bool isCrossed) {
        if (reached.Cells()[tile]) return;
        reached.Cells()[tile] = true;
        if (isCrossed) open.push_back(tile);
    };
    for (const int source : sources)
        if (source >= 0 && source < grid.Cells().Count()) reach(source, true);
    for (size_t at = 0; at < open.size(); ++at)
        for (const int next : Beside(grid, open[at]))
            reach(next, IsFreeTile(grid.Cells()[next]) || ignored.Contains(next));
    return reached;
}

bool Helper::FindPath(const Grid<EMatrixTile>& grid, const List<int>& sources, int target,
                      const List<int>& ignored) {
    if (sources.Contains(target)) return true;
    const Grid<bool> reached = FindReachable(grid, sources, ignored);
    return target >= 0 && target < reached.Cells().Count() && reached.Cells()[target];
}

int Helper::FindGridNearest(const Grid<EMatrixTile>& grid, int source, const List<int>& candidates) {
    int nearest = candidates.empty() ? -1 : candidates.front();
    int shortest = std::numeric_limits<int>::max();
    for (const int tile : candidates) {
        const int way = std::abs(tile / grid.Columns() - source / grid.Columns()) +
                        std::abs(tile % grid.Columns() - source % grid.Columns());
        if (tile == source || way >= shortest) continue;
        nearest = tile, shortest = way;
    }
    return nearest;
}

List<int> Helper::BlockNeightborTileByEnemy(int enemy, MatrixFloor& floor) {
    List<int> locked = kEmpty;
    for (const int tile : Around(floor.matrix, enemy)) {
        EMatrixTile& kind = floor.matrix.Cells()[tile];
        if (kind != EMatrixTile::UNKNOWN) continue;
        kind = EMatrixTile::BLOCKED;
        locked.push_back(tile);
    }
    return locked;
}

List<int> Helper::UnblockNeightborTile(int enemy, MatrixFloor& floor, const List<int>& ignored) {
    List<int> released = kEmpty;
    for (const int tile : Around(floor.matrix, enemy))
        if (floor.matrix.Cells()[tile] == EMatrixTile::BLOCKED &&
            !HasNeightborEnemyBlockTile(tile, floor, ignored))
            released.push_back(tile);
    for (const int tile : released) floor.matrix.Cells()[tile] = EMatrixTile::UNKNOWN;
    return released;
}

bool Helper::HasNeightborEnemyBlockTile(int tile, const MatrixFloor& floor, const List<int>& ignored) {
    for (const int other : Around(floor.matrix, tile)) {
        if (!IsEnemyTile(floor.matrix.Cells()[other]) || ignored.Contains(other)) continue;
        const auto info = floor.tilesInfo.Get(other);
        if (!info || !info->beDisabledAbility) return true;
    }
    return false;
}

}  // namespace talvenor
