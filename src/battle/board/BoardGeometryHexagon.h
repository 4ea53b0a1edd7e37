#pragma once

#include <functional>

#include "battle/board/KMathf.h"
#include "engine/math/Vector.h"

namespace talvenor {

class BaseCharacter;
class ChessBoardHexagon;
class IEntity;

/// The geometry of the battle board: 6 columns by 7 rows of hexagons, odd rows shifted to the left.
/// ChessBoardHexagon knows which unit stands where.
class BoardGeometryHexagon {
public:
    static constexpr int COLUMN = 6;
    static constexpr int ROW = 7;
    static constexpr Vector2Int EMPTY_GRID{-1, -1};  // no cell

    static const Quaternion DIR_LEFT, DIR_RIGHT;
    static const Quaternion DIR_UP;    // the way the player's units face
    static const Quaternion DIR_DOWN;  // and their enemies
    static const Quaternion DIR_NONE;  // no direction is given
    static Quaternion FacingOf(bool isPlayer) { return isPlayer ? DIR_UP : DIR_DOWN; }

    /// The steps to the six neighbours of a cell, for even and for odd rows. Their order decides between
    /// equally short paths.
    static constexpr Vector2Int NEIGHTBOR_HEX[2][6] = {{{1, 1}, {1, -1}, {-1, 0}, {0, 1}, {1, 0}, {0, -1}},
                                                       {{-1, 1}, {-1, -1}, {-1, 0}, {0, 1}, {1, 0}, {0, -1}}};

    /// Copies the cell measures of the board. Only the first call of the process has an effect.
    static void Init(const ChessBoardHexagon& board);
    static inline Vector3 ChessBoardPosition{0};

    static constexpr bool CheckValidGrid(Vector2Int cell) {
        return cell.x >= 0 && cell.x < COLUMN && cell.y >= 0 && cell.y < ROW;
    }
    static constexpr bool AreNeighbours(Vector2Int a, Vector2Int b, int range) {
        return KMathf::InRange(a, b, range);
    }

    /// Returns the centre of a cell. For a cell that is not on the board, PointFromGrid(cell) returns the
    /// origin, and the others a place beside the board.
    static Vector3 KPointFromGrid(Vector2Int cell) { return PointFromGrid(cell, ChessBoardPosition); }
    static Vector3 PointFromGrid(Vector2Int cell);
    static Vector3 PointFromGrid(Vector2Int cell, Vector3 chessBoard);
    /// Return the cell under a point: the nearest one in the nearest row, or EMPTY_GRID outside of the board.
    /// They differ only at points exactly between two cells.
    static Vector2Int KGridFromPoint(Vector3 point);
    static Vector2Int GridFromPoint(Vector3 point);
    /// Returns the cell that a unit holds, or the cell at the position of any other entity.
    static Vector2Int CellOf(const IEntity& entity);

    // --- Landing cells around a target (BoardGeometryHexagonLanding.cpp). Each function returns false
    // if it finds none, and otherwise sets `result` to the centre of the cell.
    static bool FindBack(BaseCharacter& caster, BaseCharacter& target, Vector3& result, int range);
    static bool FindBack(const IEntity& caster, const IEntity& target, Vector3& result, int range);
    /// Finds the cell that lies most nearly straight behind the target, as the caster sees it.
    static bool FindBeHind(BaseCharacter& caster, BaseCharacter& target, Vector3& result, int range);
    /// Finds a cell in front of the target if `direction(caster)` is true, and otherwise a cell behind it, in
    /// a lower row than the caster's. What is in front depends on the way the target faces.
    static bool JustBack(const IEntity& caster, const IEntity& target, Vector3& result, int range,
                         const std::function<bool(const IEntity&)>& direction);
    /// Find a free cell, preferably on the far side of the target, or on the caster's side.
    static bool FindBackBasedOnAngleSorting(const IEntity& caster, const IEntity& target, Vector3& result,
                                            int range);
    static bool FindForwardBasedOnAngleSorting(const IEntity& caster, const IEntity& target, Vector3& result,
                                               int range);

private:
    static bool IsOutside(Vector3 onBoard, float shift);
    static inline Vector2 size_{1, 1}, spacing_{1, 1}, offset_{0, 0};
    static inline float hexOffset_ = 1;
    static inline bool initialized_ = false;
};

/// Tells a cell from EMPTY_GRID.
struct Is_ {
    static constexpr bool GridValid(Vector2Int cell) { return !(cell == BoardGeometryHexagon::EMPTY_GRID); }
};

}  // namespace talvenor
