#pragma once

#include <functional>

#include "battle/board/KMathf.h"
#include "engine/math/Vector.h"

namespace talvenor {

class BaseCharacter;
class ChessBoardHexagon;
class IEntity;

/// The geometry of the battle board: 6 columns by 7 rows of hexagons, odd rows shifted to the left. Who
/// stands where is the board's business.
class BoardGeometryHexagon {
public:
    static constexpr int COLUMN = 6;
    static constexpr int ROW = 7;
    static constexpr Vector2Int EMPTY_GRID{-1, -1};  // no cell

    static const Quaternion DIR_LEFT, DIR_RIGHT;
    static const Quaternion DIR_UP;    // the way the player's units face
    static const Quaternion DIR_DOWN;  // and their enemies
    static const Quaternion DIR_NONE;  // no facing is given
    static Quaternion FacingOf(bool isPlayer) { return isPlayer ? DIR_UP : DIR_DOWN; }

    /// The six steps from a cell of an even row and of an odd one. Their order decides between equally short
    /// paths.
    static constexpr Vector2Int NEIGHTBOR_HEX[2][6] = {{{1, 1}, {1, -1}, {-1, 0}, {0, 1}, {1, 0}, {0, -1}},
                                                       {{-1, 1}, {-1, -1}, {-1, 0}, {0, 1}, {1, 0}, {0, -1}}};

    /// Takes over the measures of the first board of the process.
    static void Init(const ChessBoardHexagon& board);
    static inline Vector3 ChessBoardPosition{0};

    static constexpr bool CheckValidGrid(Vector2Int cell) {
        return cell.x >= 0 && cell.x < COLUMN && cell.y >= 0 && cell.y < ROW;
    }
    static constexpr bool AreNeighbours(Vector2Int a, Vector2Int b, int range) {
        return KMathf::InRange(a, b, range);
    }

    /// The centre of a cell that is on the board; the origin for one that is not.
    static Vector3 KPointFromGrid(Vector2Int cell) { return PointFromGrid(cell, ChessBoardPosition); }
    static Vector3 PointFromGrid(Vector2Int cell);
    static Vector3 PointFromGrid(Vector2Int cell, Vector3 chessBoard);
    /// The cell under a point: the one whose centre is nearest, and an older form that rounds down.
    static Vector2Int KGridFromPoint(Vector3 point);
    static Vector2Int GridFromPoint(Vector3 point);
    /// Returns the cell that a unit holds, or for anything else the one at its position.
    static Vector2Int CellOf(const IEntity& entity);

    // --- Landing cells around a target (BoardGeometryHexagonLanding.cpp). True: found; `result` is its
    // centre.
    static bool FindBack(BaseCharacter& caster, BaseCharacter& target, Vector3& result, int range);
    static bool FindBack(const IEntity& caster, const IEntity& target, Vector3& result, int range);
    /// The cell most nearly straight behind the target, as the caster sees it.
    static bool FindBeHind(BaseCharacter& caster, BaseCharacter& target, Vector3& result, int range);
    /// In front of or behind the target, by the way it faces.
    static bool JustBack(const IEntity& caster, const IEntity& target, Vector3& result, int range,
                         const std::function<bool(const IEntity&)>& direction);
    /// On the far side of the target, and on the caster's side.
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
