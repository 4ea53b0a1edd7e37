#pragma once

#include "engine/values/Grid.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

struct MatrixFloor;

/// The kinds of tiles, and paths on a floor of the matrix board. A tile is given by its index, row * columns
/// + column; -1 is none.
struct GameMatrixBoardHelper {
    static constexpr bool IsEnemyTile(EMatrixTile tile) { return IsWithin(tile, 20, 59); }
    static constexpr bool IsChestTile(EMatrixTile tile) { return IsWithin(tile, 7, 8); }
    static constexpr bool IsItemTile(EMatrixTile tile) { return IsWithin(tile, 60, 89); }
    static constexpr bool IsObjectTile(EMatrixTile tile) { return IsWithin(tile, 90, 999); }
    static constexpr bool IsObjectAds(EMatrixTile tile) { return tile == EMatrixTile::ADS_LUCKY_WHEEL; }
    static constexpr bool IsHidden(EMatrixTile tile) {
        return tile == EMatrixTile::UNKNOWN || tile == EMatrixTile::BLOCKED;
    }
    /// Returns whether the tile is no obstacle for paths.
    static constexpr bool IsFreeTile(EMatrixTile tile) {
        return tile != EMatrixTile::UNUSED && !IsHidden(tile) && !IsEnemyTile(tile);
    }
    static List<EMatrixTile> ListEnemiesTile();
    /// Returns the tiles of a wanted kind.
    template <class F>
    static List<int> Find(const Grid<EMatrixTile>& grid, F isWanted) {
        List<int> tiles = kEmpty;
        for (int tile = 0; tile < grid.Cells().Count(); ++tile)
            if (isWanted(grid.Cells()[tile])) tiles.push_back(tile);
        return tiles;
    }

    /// Returns the tile in a row and column, or -1.
    static int IndexOf(const Grid<EMatrixTile>& grid, int row, int column);
    /// Returns the tile that is `rows` and `columns` away, or -1.
    static int Step(const Grid<EMatrixTile>& grid, int tile, int rows, int columns);
    /// Returns the tiles next to a tile: above, to the right, below, to the left.
    static List<int> Beside(const Grid<EMatrixTile>& grid, int tile);
    /// Returns the same tiles, and then the diagonal neighbours.
    static List<int> Around(const Grid<EMatrixTile>& grid, int tile);

    /// Returns which tiles can be reached from any of the sources. Paths cross free and ignored tiles; the
    /// tiles next to a path count as reached, too.
    static Grid<bool> FindReachable(const Grid<EMatrixTile>& grid, const List<int>& sources,
                                    const List<int>& ignored = {});
    static bool FindPath(const Grid<EMatrixTile>& grid, const List<int>& sources, int target,
                         const List<int>& ignored = {});
    /// Returns the candidate with the fewest rows and columns to go, the first one if several are equal. The
    /// source itself only counts if there are no others.
    static int FindGridNearest(const Grid<EMatrixTile>& grid, int source, const List<int>& candidates);

    /// Locks the hidden tiles around an enemy. This and the next function return the tiles that have changed.
    static List<int> BlockNeightborTileByEnemy(int enemy, MatrixFloor& floor);
    /// Unlocks the tiles around an enemy that is gone or frozen, unless another enemy is next to them. Frozen
    /// enemies and those in `ignored` don't count.
    static List<int> UnblockNeightborTile(int enemy, MatrixFloor& floor, const List<int>& ignored = {});
    static bool HasNeightborEnemyBlockTile(int tile, const MatrixFloor& floor, const List<int>& ignored);

private:
    static constexpr bool IsWithin(EMatrixTile tile, int first, int last) {
        return static_cast<int>(tile) >= first && static_cast<int>(tile) <= last;
    }
};

}  // namespace talvenor
