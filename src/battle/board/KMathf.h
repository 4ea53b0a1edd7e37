#pragma once

#include <algorithm>
#include <compare>

#include "engine/math/Vector.h"

namespace talvenor {

class IEntity;

/// Distances on the hexagon board, where odd rows lie half a cell further left.
struct KMathf {
    /// Steps from cell to cell.
    static constexpr int RangeHexOdd_R(Vector2Int a, Vector2Int b) {
        int across = Slanted(b) - Slanted(a), along = b.y - a.y;
        return std::max({Abs(across), Abs(along), Abs(across + along)});
    }
    static constexpr bool InRange(Vector2Int a, Vector2Int b, int range) {
        return RangeHexOdd_R(a, b) <= range;
    }
    /// Between the cells they are over, whatever cells they hold.
    static int CurrentRange(const IEntity& owner, const IEntity& target);

    /// Whether `a` is at least as far away as `b`; and by steps, which of them is farther.
    static bool Farther(const IEntity& me, const IEntity& a, const IEntity& b);
    static std::strong_ordering FartherHex(const IEntity& me, const IEntity& a, const IEntity& b);
    /// In a battle: whether `a` lies before `b` along either axis of the board, seen from the enemy's side.
    /// The player's side gets no for an answer.
    static bool Farther(const IEntity& me, Vector2Int a, Vector2Int b);
    static bool Farther(const IEntity& me, Vector3 a, Vector3 b);

private:
    static constexpr int Abs(int x) { return x < 0 ? -x : x; }
    static constexpr int Slanted(Vector2Int cell) { return cell.x - (cell.y + (cell.y & 1)) / 2; }
};

struct CollisionCalculator {
    /// Touching is enough. Without the y axis a difference in height does not count.
    static bool CircleCollision(Vector3 a, float radiusA, Vector3 b, float radiusB, bool useYAxis = true);
    /// The same for upright boxes, each of which a factor makes larger once `offSet` is added to its size.
    static bool AABBCollision(Vector2 centerA, Vector2 sizeA, Vector2 centerB, Vector2 sizeB, Vector2 offSet,
                              float factorA, float factorB);
};

}  // namespace talvenor
