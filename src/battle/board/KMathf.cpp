/*
 * Measures distances, angles and overlaps from positions in the scene, turning them into cells
 * where steps are counted.
 */
#include "battle/board/KMathf.h"

#include <cmath>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/values/IEntity.h"

namespace talvenor {

int KMathf::CurrentRange(const IEntity& owner, const IEntity& target) {
    return RangeHexOdd_R(BoardGeometryHexagon::KGridFromPoint(owner.Position()),
                         BoardGeometryHexagon::KGridFromPoint(target.Position()));
}

float KMathf::Angle(Vector3 from, Vector3 to) {
    from.y = to.y = 0;
    // An angle of 59.996 becomes 5999.6, is rounded to 6000 and returned as 60.
    return std::round(100 * talvenor::Angle(from, to)) / 100;
}

bool CollisionCalculator::CircleCollision(Vector3 a, float radiusA, Vector3 b, float radiusB, bool useYAxis) {
    Vector3 way = a - b;
    if (!useYAxis) way.y = 0;
    // Radii 1 and 2 at distance 3 count as touching.
    return Length(way) <= radiusA + radiusB;
}

}  // namespace talvenor
