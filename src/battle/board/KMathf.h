#pragma once

#include <algorithm>

#include "engine/math/Vector.h"

namespace talvenor {

class IEntity;

/// Distances and angles on the hexagon board, where odd rows lie half a cell further left.
struct KMathf {
    /// Returns the number of steps between two cells.
    static constexpr int RangeHexOdd_R(Vector2Int a, Vector2Int b) {
        int across = AxialColumn(b) - AxialColumn(a), along = b.y - a.y;
        return std::max({Abs(across), Abs(along), Abs(across + along)});
    }
    static constexpr bool InRange(Vector2Int a, Vector2Int b, int range) {
        return RangeHexOdd_R(a, b) <= range;
    }
    /// Returns the distance between the cells at the positions of two entities, whatever cells they hold.
    static int CurrentRange(const IEntity& owner, const IEntity& target);
    /// Returns the angle between two directions on the board, from 0 to 180 degrees. It is rounded to
    /// hundredths, so that neighbours are at exactly 60 and not just outside a cone, and cells that mirror
    /// each other are equal.
    static float Angle(Vector3 from, Vector3 to);

private:
    static constexpr int Abs(int x) { return x < 0 ? -x : x; }
    static constexpr int AxialColumn(Vector2Int cell) { return cell.x - (cell.y + (cell.y & 1)) / 2; }
};

struct CollisionCalculator {
    /// Returns true if the circles overlap or touch. Without `useYAxis`, heights are ignored.
    static bool CircleCollision(Vector3 a, float radiusA, Vector3 b, float radiusB, bool useYAxis = true);
};

}  // namespace talvenor
