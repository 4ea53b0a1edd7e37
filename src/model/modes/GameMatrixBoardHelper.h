#pragma once

#include "engine/values/Grid.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

struct MatrixFloor;

/// What kinds of tiles there are, and who reaches whom on a floor. A tile is named by its index, row by row:
/// row * columns + column; -1 is none.
struct GameMatrixBoardHelper {
    static constexpr bool IsEnemyTile(EMatrixTile tile) { return IsWithin(tile, 20, 59); }
    static constexpr bool IsChestTile(EMatrixTile tile) { return IsWithin(tile, 7, 8); }
    static constexpr bool IsItemTile(EMatrixTile tile) { return IsWithin(tile, 60, 89); }
    static constexpr bool IsObjectTile(EMatrixTile tile) { return IsWithin(tile, 90, 999); }
    static constexpr bool IsObjectAds(EMatrixTile tile) { return tile == EMatrixTile::ADS_LUCKY_WHEEL; }
    static constexpr bool IsHidden(EMatrixTile tile) {
        return tile == EMatrixTile::UNKNOWN || tile == EMatrixTile::BLOCKED;
    }
    /// Whether a way may lead across it.
    static constexpr bool IsFreeTile(EMatrixTile tile) {
        return tile != EMatrixTile::UNUSED && !IsHidden(tile) && !IsEnemyTile(tile);
    }
    static List<EMatrixTile> ListEnemiesTile();
    /// The tiles of a wanted kind.
    template <class F>
    static List<int> Find(const Grid<EMatrixTile>& grid, F isWanted) {
        List<int> tiles = kEmpty;
        for (int tile = 0; tile < grid.Cells().Count(); ++tile)
            if (isWanted(grid.Cells()[tile])) tiles.push_back(tile);
        return tiles;
    }

    /// Row, column and the way back.
    static int IndexOf(const Grid<EMatrixTile>& grid, int row, int column);
    /// The tile so many rows and columns away, or -1.
    static int Step(const Grid<EMatrixTile>& grid, int tile, int rows, int columns);
    /// Those beside it: above, to the right, below, to the left.
    static List<int> Beside(const Grid<EMatrixTile>& grid, int tile);
    /// The same, and then those at its corners.
    static List<int> Around(const Grid<EMatrixTile>& grid, int tile);

    /// All that can be reached from one of the sources: what is free or ignored is crossed, and whatever lies
    /// beside the way is reached, too.
    static Grid<bool> FindReachable(const Grid<EMatrixTile>& grid, const List<int>& sources,
                                    const List<int>& ignored = {});
    static bool FindPath(const Grid<EMatrixTile>& grid, const List<int>& sources, int target,
                         const List<int>& ignored = {});
    /// By rows and columns to go; the first of several that are equally near.
    static int FindGridNearest(const Grid<EMatrixTile>& grid, int source, const List<int>& candidates);

    /// An enemy locks the hidden tiles around it. Both answer the tiles that they have changed.
    static List<int> BlockNeightborTileByEnemy(int enemy, MatrixFloor& floor);
    /// It is gone or frozen: what no other enemy holds is free again. The ignored ones hold nothing.
    static List<int> UnblockNeightborTile(int enemy, MatrixFloor& floor, const List<int>& ignored = {});
    static bool HasNeightborEnemyBlockTile(int tile, const MatrixFloor& floor, const List<int>& ignored);

private:
    static constexpr bool IsWithin(EMatrixTile tile, int first, int last) {
        return static_cast<int>(tile) >= first && static_cast<int>(tile) <= last;
    }
};

}  // namespace talvenor
