// Landing cells: where a unit that jumps, dashes or pulls comes down beside its target.

#include "battle/GameManager.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/units/BaseCharacter.h"
#include "engine/scene/Transform.h"

namespace talvenor {
namespace {

bool IsUsable(Vector2Int cell, Vector2Int caster, Vector2Int target) {
    return cell != caster && cell != target && Board().IsFreeGrid(cell);
}

/// Returns the first cell that passes the test: counted from the second cell up, or from the last cell down.
template <class Test>
const ChessPiece* FirstFrom(const Cells& ring, bool fromTheEnd, Test&& test) {
    for (int i = fromTheEnd ? ring.Count() - 1 : 1; i >= 0 && i < ring.Count(); i += fromTheEnd ? -1 : 1)
        if (test(*ring[i])) return ring[i];
    return nullptr;
}

bool FindBackOf(Vector2Int caster, int team, Vector2Int target, Vector3 targetPosition, Vector3& result,
                int range) {
    result = BoardGeometryHexagon::PointFromGrid(target);
    if (!BoardGeometryHexagon::CheckValidGrid(target)) return false;
    Cells ring = Board().FindNeighborSquares(target, range);
    if (ring.IsEmpty()) return true;
    const ChessPiece* found =
        ring.Count() < 2 ? nullptr : FirstFrom(ring, team == 1, [&](const ChessPiece& cell) {
            return IsUsable(cell.GridPoint(), caster, target);
        });
    result = found ? BoardGeometryHexagon::PointFromGrid(found->GridPoint()) : targetPosition;
    return found;
}

}  // namespace

Vector2Int BoardGeometryHexagon::CellOf(const IEntity& entity) {
    if (auto unit = dynamic_cast<const BaseCharacter*>(&entity)) return unit->GridPoint();
    return KGridFromPoint(entity.Position());
}

bool BoardGeometryHexagon::FindBack(BaseCharacter& caster, BaseCharacter& target, Vector3& result,
                                    int range) {
    return FindBackOf(caster.GridPoint(), caster.IdTeam(), target.GridPoint(), target.Position(), result,
                      range);
}
bool BoardGeometryHexagon::FindBack(const IEntity& caster, const IEntity& target, Vector3& result,
                                    int range) {
    return FindBackOf(GridFromPoint(caster.Position()), caster.IdTeam(), CellOf(target), target.Position(),
                      result, range);
}

bool BoardGeometryHexagon::FindBeHind(BaseCharacter& caster, BaseCharacter& target, Vector3& result,
                                      int range) {
    Vector2Int cell = target.GridPoint();
    result = PointFromGrid(cell);
    if (!CheckValidGrid(cell)) return false;
    Vector3 toCaster = KPointFromGrid(caster.GridPoint()) - target.Position();
    const ChessPiece* best = nullptr;
    float bestAngle = 360;
    for (const ChessPiece* piece : Board().FindNeighborSquares(cell, range)) {
        if (!Board().IsFreeGrid(piece->GridPoint()) && piece->chessCharacter.Get() != &caster) continue;
        float angle = KMathf::Angle(toCaster, target.Position() - piece->Position());
        if (angle <= bestAngle) best = piece, bestAngle = angle;
    }
    if (best) result = best->Position();
    return best;
}

bool BoardGeometryHexagon::JustBack(const IEntity& caster, const IEntity& target, Vector3& result, int range,
                                    const std::function<bool(const IEntity&)>& direction) {
    Vector2Int targetCell = CellOf(target), casterCell = KGridFromPoint(caster.Position());
    result = Is_::GridValid(targetCell) ? KPointFromGrid(targetCell) : target.Position();
    if (!CheckValidGrid(targetCell)) return false;
    Cells ring = Board().FindNeighborSquares(targetCell, range);
    if (ring.IsEmpty()) return true;
    Vector3 forward = target.GetTransform().Forward();
    bool inFront = direction(caster);
    const ChessPiece* found =
        ring.Count() < 2 ? nullptr : FirstFrom(ring, inFront, [&](const ChessPiece& cell) {
            if (!IsUsable(cell.GridPoint(), casterCell, targetCell)) return false;
            float angle = KMathf::Angle(forward, target.Position() - KPointFromGrid(cell.GridPoint()));
            return inFront ? angle >= 90 : cell.Y < casterCell.y && angle <= 90;
        });
    result = found ? KPointFromGrid(found->GridPoint()) : target.Position();
    return found;
}

bool BoardGeometryHexagon::FindBackBasedOnAngleSorting(const IEntity& caster, const IEntity& target,
                                                       Vector3& result, int range) {
    Vector2Int targetCell = CellOf(target), casterCell = KGridFromPoint(caster.Position());
    Vector3 toCaster = caster.Position() - target.Position();
    const ChessPiece* best = nullptr;
    float bestAngle = 60;
    for (const ChessPiece* cell : Board().FindNeighborSquares(targetCell, range)) {
        float angle = KMathf::Angle(cell->Position() - target.Position(), toCaster);
        if (angle > bestAngle && IsUsable(cell->GridPoint(), casterCell, targetCell))
            best = cell, bestAngle = angle;
    }
    result = best ? best->Position() : target.Position();
    return best;
}

bool BoardGeometryHexagon::FindForwardBasedOnAngleSorting(const IEntity& caster, const IEntity& target,
                                                          Vector3& result, int range) {
    Vector2Int targetCell = CellOf(target), casterCell = KGridFromPoint(caster.Position());
    Vector3 toCaster = caster.Position() - target.Position();
    auto angleOf = [&](const ChessPiece& cell) {
        return KMathf::Angle(cell.Position() - target.Position(), toCaster);
    };
    Cells ring = Board().FindNeighborSquares(targetCell, range);
    const ChessPiece* best = nullptr;
    float bestAngle =
        ring.IsEmpty() ? 0 : angleOf(*ring[0]);  // excludes cells at a larger angle than the first one's
    for (const ChessPiece* cell : ring) {
        float angle = angleOf(*cell);
        if (angle <= bestAngle && angle < 120 && IsUsable(cell->GridPoint(), casterCell, targetCell))
            best = cell, bestAngle = angle;
    }
    result = best ? best->Position() : target.Position();
    return best;
}

}  // namespace talvenor
