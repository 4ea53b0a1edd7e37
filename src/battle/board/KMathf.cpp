#include "battle/board/KMathf.h"

#include <cmath>

#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/values/IEntity.h"

namespace talvenor {

int KMathf::CurrentRange(const IEntity& owner, const IEntity& target) {
    return RangeHexOdd_R(BoardGeometryHexagon::KGridFromPoint(owner.Position()),
                         BoardGeometryHexagon::KGridFromPoint(target.Position()));
}
bool KMathf::Farther(const IEntity& me, const IEntity& a, const IEntity& b) {
    return Distance(me.Position(), a.Position()) >= Distance(me.Position(), b.Position());
}
std::strong_ordering KMathf::FartherHex(const IEntity& me, const IEntity& a, const IEntity& b) {
    return CurrentRange(me, a) <=> CurrentRange(me, b);
}
bool KMathf::Farther(const IEntity& me, Vector2Int a, Vector2Int b) {
    return (a.x < b.x || a.y < b.y) && (!GameManager::instance || me.IdTeam() == 1);
}
bool KMathf::Farther(const IEntity& me, Vector3 a, Vector3 b) {
    if (GameManager::instance)
        return Farther(me, BoardGeometryHexagon::GridFromPoint(a), BoardGeometryHexagon::GridFromPoint(b));
    return Distance(me.Position(), a) > Distance(me.Position(), b);
}

bool CollisionCalculator::CircleCollision(Vector3 a, float radiusA, Vector3 b, float radiusB, bool useYAxis) {
    Vector3 way = a - b;
    if (!useYAxis) way.y = 0;
    return Length(way) <= radiusA + radiusB;
}
bool CollisionCalculator::AABBCollision(Vector2 centerA, Vector2 sizeA, Vector2 centerB, Vector2 sizeB,
                                        Vector2 offSet, float factorA, float factorB) {
    const Vector2 reach = (sizeA + offSet) * factorA + (sizeB + offSet) * factorB;
    return std::abs(centerA.x - centerB.x) <= reach.x && std::abs(centerA.y - centerB.y) <= reach.y;
}

}  // namespace talvenor
