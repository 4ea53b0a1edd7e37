// Who on the board: units by team, by distance, by chance.

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Random.h"

namespace talvenor {

ChessBoardHexagon& Board() { return *GameManager::instance->chessBoard; }
namespace {

Ref<BaseCharacter> Draw(const ChessBoardHexagon::Units& units) {
    if (units.empty()) return nullptr;
    return units[Random::Battle().Int(0, static_cast<int>(units.size()))];
}

}  // namespace

ChessBoardHexagon::Units ChessBoardHexagon::FindAlliesInCircle(Vector2Int centre, float radius,
                                                               BaseCharacter& me) const {
    return FindUnits([&](BaseCharacter& unit) {
        return &unit != &me && unit.IdTeam() == me.IdTeam() && unit.IsTargetable() &&
               IsInsideCircle(unit.GridPoint(), centre, radius);
    });
}

ChessBoardHexagon::Units ChessBoardHexagon::FindEnemiesInCircle(Vector2Int centre, float radius,
                                                                int teamId) const {
    return FindUnits([&](BaseCharacter& unit) {
        return unit.IdTeam() != teamId && unit.IsTargetable() &&
               IsInsideCircle(unit.GridPoint(), centre, radius);
    });
}

Ref<BaseCharacter> ChessBoardHexagon::FindRandomFriend(BaseCharacter& me) const {
    return Draw(FindUnits([&](BaseCharacter& unit) { return unit.IdTeam() == me.IdTeam(); }));
}
Ref<BaseCharacter> ChessBoardHexagon::FindARandomEnemy(BaseCharacter& me) const {
    return Draw(FindUnits([&](BaseCharacter& unit) { return unit.IdTeam() != me.IdTeam(); }));
}
Ref<BaseCharacter> ChessBoardHexagon::FindARandomEnemyExcept(BaseCharacter& me,
                                                             const Ref<BaseCharacter>& except) const {
    return Draw(FindUnits(
        [&](BaseCharacter& unit) { return unit.IdTeam() != me.IdTeam() && except.Get() != &unit; }));
}
Ref<BaseCharacter> ChessBoardHexagon::FindRandomEnemyInCircle(Vector2Int centre, float radius,
                                                              int teamId) const {
    return Draw(FindEnemiesInCircle(centre, radius, teamId));
}
Ref<BaseCharacter> ChessBoardHexagon::FindARandomEnemyInRadius(Vector3 worldPos, float radius,
                                                               BaseCharacter& finder) const {
    return FindRandomEnemyInCircle(BoardGeometryHexagon::GridFromPoint(worldPos), radius, finder.IdTeam());
}
Ref<BaseCharacter> ChessBoardHexagon::FindARandomEnemyInRangeExcept(BaseCharacter& finder,
                                                                    BaseCharacter& except,
                                                                    float radius) const {
    Units near = FindEnemiesInCircle(except.GridPoint(), radius, finder.IdTeam());
    std::erase(near, Ref<BaseCharacter>(&except));
    return Draw(near);
}
Ref<BaseCharacter> ChessBoardHexagon::FindRandomEnemyInAttackRange(BaseCharacter& me) const {
    return FindRandomEnemyInCircle(me.GridPoint(), me.AttackRange(), me.IdTeam());
}

Ref<BaseCharacter> ChessBoardHexagon::Farthest(BaseCharacter& from, int ownTeam,
                                               const Units& exceptions) const {
    BaseCharacter* best = nullptr;
    ForEachUnit([&](BaseCharacter& unit) {
        if (unit.IdTeam() == ownTeam ||
            std::ranges::find(exceptions, Ref<BaseCharacter>(&unit)) != exceptions.end())
            return;
        if (!best || IsFartherFrom(from.GridPoint(), unit.GridPoint(), best->GridPoint())) best = &unit;
    });
    return best;
}
Ref<BaseCharacter> ChessBoardHexagon::FindFarthestEnemy(BaseCharacter& me, const Units& exceptions) const {
    return Farthest(me, me.IdTeam(), exceptions);
}
Ref<BaseCharacter> ChessBoardHexagon::FindEnemyFarthest(BaseCharacter& me, const Units& exceptions) const {
    return Farthest(me, me.IsMesmerized() ? (me.IdTeam() + 1) % 2 : me.IdTeam(), exceptions);
}

}  // namespace talvenor
