/*
 * Answers questions about the board by going through its cells and filtering them, and puts units
 * on it. Most searches for units pass a test to FindUnits and then either return the whole list or
 * let Draw pick one at random. Searches for a single unit return null when nothing fits, so
 * callers have to check. The functions keep no state of their own, but random picks of units draw
 * from the battle's shared random numbers, so an additional call changes what later draws return.
 */
#include "spare/BoardSearch.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "battle/GameManager.h"
#include "battle/board/ChessFindPath.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor::BoardSearch {
namespace {

constexpr int kColumns = ChessBoardHexagon::COLUMN, kRows = ChessBoardHexagon::ROW;

// Goes column by column and, within a column, row by row. The order of the results is therefore
// fixed for a given board, which a repeatable random pick depends on.
template <class Test>
Cells FindCells(const ChessBoardHexagon& board, Test&& test) {
    Cells cells;
    for (int column = 0; column < kColumns; ++column)
        for (int row = 0; row < kRows; ++row)
            if (ChessPiece& cell = board.GetPiece({column, row}); test(cell)) cells.Add(&cell);
    return cells;
}

// Cells without a character are dropped first, so the test can take a reference and needs no null
// check.
template <class Test>
Units FindUnits(const ChessBoardHexagon& board, Test&& test) {
    Units units;
    for (const ChessPiece* cell :
         FindCells(board, [](const ChessPiece& piece) { return bool(piece.chessCharacter); }))
        if (test(*cell->chessCharacter)) units.push_back(cell->chessCharacter);
    return units;
}

// Returns null for an empty list without using up a random number. The index is valid only as long
// as Int leaves out its upper bound.
Unit Draw(const Units& units) {
    if (units.empty()) return nullptr;
    return units[Random::Battle().Int(0, static_cast<int>(units.size()))];
}

/// Puts a unit on a cell. Does nothing if there is no such cell.
void PutOn(ChessBoardHexagon& board, const Ref<SceneObject>& unit, Vector2Int cell) {
    // The board has to accept the unit before it is moved. If SetPiece refuses, the unit stays
    // where it was.
    if (!Is_::GridValid(cell) || !board.SetPiece(unit, cell)) return;
    unit->transform.SetPosition(BoardGeometryHexagon::PointFromGrid(cell, board.GetTransform().Position()));
}

}  // namespace

// --- Cells

bool IsFreeGridWithChess(const ChessBoardHexagon& board, Vector2Int cell) {
    // Both conditions are needed: no object stands on the cell, and the map of the board doesn't
    // mark it as taken.
    return !board.GetPiece(cell).chessObj() && board.map[cell.x][cell.y] == 0;
}
bool IsPiecePlayerOwned(const ChessBoardHexagon& board, Vector2Int cell, std::string_view tag) {
    const Ref<SceneObject> unit = board.PieceAtGrid(cell);
    return unit && unit->tag == tag;
}

Vector2Int FindEmptySquaresSurround(const ChessBoardHexagon& board, Vector2Int centre) {
    // The order is by distance in hexagon steps from the centre, with the nearer cell first.
    return board.FindEmptySurround(centre, [&](const ChessPiece* a, const ChessPiece* b) {
        return KMathf::RangeHexOdd_R(a->GridPoint(), centre) < KMathf::RangeHexOdd_R(b->GridPoint(), centre);
    });
}

std::vector<Vector2Int> GetFreeGridAroundTarget(const ChessBoardHexagon& board, Vector2Int target,
                                                int range) {
    std::vector<Vector2Int> free;
    if (!Is_::GridValid(target)) return free;
    for (int r = 1; r <= range; ++r) {
        // Looks only along the straight and diagonal lines of the grid, nearest cells first. A
        // range of 2 tries 16 cells; one that is 2 columns and 1 row away isn't among them.
        for (Vector2Int step :
             {Vector2Int{-r, 0}, {r, 0}, {0, -r}, {0, r}, {-r, -r}, {-r, r}, {r, -r}, {r, r}}) {
            Vector2Int cell{target.x + step.x, target.y + step.y};
            if (board.IsFreeGrid(cell)) free.push_back(cell);
        }
    }
    return free;
}

ChessPiece* FindRandomEmptySquareOnMyField(const ChessBoardHexagon& board, bool isPlayerField) {
    return board.FindEmptySquares()
        .Where([&](const ChessPiece& cell) { return (cell.Y <= kRows / 2) == isPlayerField; })
        .Random();
}

ChessPiece* FindEmptySquareOnEdge(const ChessBoardHexagon& board) {
    return board.FindEmptySquares()
        .Where([](const ChessPiece& cell) {
            return cell.X == 0 || cell.X == kColumns - 1 || cell.Y == 1 || cell.Y == kRows - 2;
        })
        .Random();
}

ChessPiece* FindARandomSquareInRadius(const ChessBoardHexagon& board, Vector2Int centre, float radius) {
    const int range = CeilToInt(radius);
    return board.FindNeighborSquares(centre, range)
        .Where([&](const ChessPiece& cell) {
            const int distance = Vector2Int{cell.X - centre.x, cell.Y - centre.y}.SquaredLength();
            return std::sqrt(static_cast<float>(distance)) <= static_cast<float>(range * range);
        })
        .Random();
}

Cells FindPieceHadChess(const ChessBoardHexagon& board, Vector2Int centre, int range) {
    return FindCells(board, [&](const ChessPiece& cell) {
        const bool isNear = std::abs(cell.X - centre.x) <= range && std::abs(cell.Y - centre.y) <= range;
        return isNear && cell.GridPoint() != centre && cell.chessObj();
    });
}

ChessPiece* FindFarSquare(Cells squares, Vector2Int from, int far) {
    // A stable sort keeps cells at equal distance in the order in which they came. The list is a
    // copy, so the caller's order doesn't change.
    std::stable_sort(squares.begin(), squares.end(), [&](ChessPiece* x, ChessPiece* y) {
        return ChessBoardHexagon::IsFartherFrom(from, x->GridPoint(), y->GridPoint());
    });
    // `far` must be at least 0 and less than the number of cells, because nothing checks it here.
    // 0 gives the farthest cell and 1 the next one.
    return squares[far];
}

ChessPiece* FindSquareRelateAOE(const ChessBoardHexagon& board, BaseCharacter& finder, float radius) {
    const Unit enemy = FindARandomEnemy(board, finder);
    // Without an enemy the result is the first cell, not null, so callers can't tell from it that
    // no enemy was found.
    if (!enemy) return &board.GetPiece({0, 0});
    const auto inside = [edge = FloorToInt(radius)](int place, int size) {
        const int middle = 3;
        // With a size of 8 and a radius of 2.5, the edge is 2 and places are kept from 2 to 6, so
        // 0 becomes 2 and 7 becomes 6. A radius of 5 would give the limits 5 and 3, which
        // std::clamp doesn't allow. Including the middle turns both into 3.
        return std::clamp(place, std::min(edge, middle), std::max(size - edge, middle));
    };
    return &board.GetPiece({inside(enemy->GridPoint().x, kColumns), inside(enemy->GridPoint().y, kRows)});
}

bool IsThereAnyPath(const ChessBoardHexagon::Map& map, Vector2Int from, Vector2Int to, int range,
                    int& pathLength) {
    std::vector<Vector2Int> path;
    ChessFindPath::FindPath(map, from, to, range, path);
    // 9999 stands for no path, so that a comparison of lengths prefers any shorter real path.
    pathLength = path.empty() ? 9999 : static_cast<int>(path.size());
    return !path.empty();
}

// --- Places

Vector2 PosByGrid(const ChessBoardHexagon& board, Vector2Int cell) {
    // Odd rows are shifted to the left. With an outer radius of 1, an inner radius of 0.9 and a
    // column spacing of 2, cell (3, 1) lies at 6 - 1.1 = 4.9.
    const float shift = cell.y % 2 == 0 ? 0 : 2 * board.outerRadius - board.innerRadius;
    return {board.cellSpacing.x * static_cast<float>(cell.x) - shift,
            board.cellSpacing.y * static_cast<float>(cell.y)};
}
bool IsInsideCircle(const ChessBoardHexagon& board, Vector2Int cell, Vector2 centre, float radius) {
    return glm::distance(PosByGrid(board, cell), centre) <= radius;
}

bool Farther(const IEntity& me, const IEntity& a, const IEntity& b) {
    // Equal distances give true in both directions, so this can't be the comparison of std::sort,
    // which needs a strict order.
    return Distance(me.Position(), a.Position()) >= Distance(me.Position(), b.Position());
}
std::strong_ordering FartherHex(const IEntity& me, const IEntity& a, const IEntity& b) {
    return KMathf::CurrentRange(me, a) <=> KMathf::CurrentRange(me, b);
}
bool Farther(const IEntity& me, Vector2Int a, Vector2Int b) {
    // Either coordinate is enough, so (0, 1) and (1, 0) each come before the other. Don't sort
    // with this. Without a GameManager the team doesn't matter.
    return (a.x < b.x || a.y < b.y) && (!GameManager::instance || me.IdTeam() == 1);
}
bool Farther(const IEntity& me, Vector3 a, Vector3 b) {
    if (GameManager::instance)
        return Farther(me, BoardGeometryHexagon::GridFromPoint(a), BoardGeometryHexagon::GridFromPoint(b));
    return Distance(me.Position(), a) > Distance(me.Position(), b);
}
bool AABBCollision(Vector2 centerA, Vector2 sizeA, Vector2 centerB, Vector2 sizeB, Vector2 offSet,
                   float factorA, float factorB) {
    // With an offset of 0 and factors of 0.5, the reach is half of each size: boxes 1 and 2 wide
    // touch up to a distance of 1.5 between their centres.
    const Vector2 reach = (sizeA + offSet) * factorA + (sizeB + offSet) * factorB;
    return std::abs(centerA.x - centerB.x) <= reach.x && std::abs(centerA.y - centerB.y) <= reach.y;
}

// --- Units

Units FindAlliesInCircle(const ChessBoardHexagon& board, Vector2Int centre, float radius, BaseCharacter& me) {
    // The radius is rounded down to whole steps, so 2.9 finds the same units as 2.
    return FindUnits(board, [&](BaseCharacter& unit) {
        return &unit != &me && unit.IdTeam() == me.IdTeam() && unit.IsTargetable() &&
               KMathf::InRange(unit.GridPoint(), centre, FloorToInt(radius));
    });
}
Units FindEnemiesInCircle(const ChessBoardHexagon& board, Vector2Int centre, float radius, int teamId) {
    return FindUnits(board, [&](BaseCharacter& unit) {
        return unit.IdTeam() != teamId && unit.IsTargetable() &&
               KMathf::InRange(unit.GridPoint(), centre, FloorToInt(radius));
    });
}

// The result can be `me` itself, and units that can't be targeted take part too.
Unit FindRandomFriend(const ChessBoardHexagon& board, BaseCharacter& me) {
    return Draw(FindUnits(board, [&](BaseCharacter& unit) { return unit.IdTeam() == me.IdTeam(); }));
}
Unit FindARandomEnemy(const ChessBoardHexagon& board, BaseCharacter& me) {
    return FindARandomEnemyExcept(board, me, nullptr);
}
Unit FindARandomEnemyExcept(const ChessBoardHexagon& board, BaseCharacter& me, const Unit& except) {
    // A null `except` equals no unit, which is how FindARandomEnemy leaves nobody out. Unlike the
    // searches in a circle, this one doesn't ask whether a unit is targetable.
    return Draw(FindUnits(
        board, [&](BaseCharacter& unit) { return unit.IdTeam() != me.IdTeam() && except.Get() != &unit; }));
}
Unit FindRandomEnemyInCircle(const ChessBoardHexagon& board, Vector2Int centre, float radius, int teamId) {
    return Draw(FindEnemiesInCircle(board, centre, radius, teamId));
}
Unit FindARandomEnemyInRadius(const ChessBoardHexagon& board, Vector3 worldPos, float radius,
                              BaseCharacter& finder) {
    return FindRandomEnemyInCircle(board, BoardGeometryHexagon::GridFromPoint(worldPos), radius,
                                   finder.IdTeam());
}
Unit FindARandomEnemyInRangeExcept(const ChessBoardHexagon& board, BaseCharacter& finder,
                                   BaseCharacter& except, float radius) {
    Units near = FindEnemiesInCircle(board, except.GridPoint(), radius, finder.IdTeam());
    // The search is centred on this unit, so it would be in the list itself whenever it is a
    // targetable enemy of the finder.
    std::erase(near, Unit(&except));
    return Draw(near);
}
Unit FindRandomEnemyInAttackRange(const ChessBoardHexagon& board, BaseCharacter& me) {
    return FindRandomEnemyInCircle(board, me.GridPoint(), me.AttackRange(), me.IdTeam());
}

// --- Putting units on the board

void SpawnHeroToBoard(ChessBoardHexagon& board, const Ref<SceneObject>& unit, Vector2Int cell,
                      std::string_view tag) {
    if (!unit || !Is_::GridValid(cell)) return;
    // The tag is set before the board is asked, so the unit keeps it even if the cell is refused.
    unit->tag = tag;
    PutOn(board, unit, {std::clamp(cell.x, 0, kColumns - 1), std::clamp(cell.y, 0, kRows - 1)});
}
void SpawnEnemyRandomToBoard(ChessBoardHexagon& board, const std::vector<Ref<SceneObject>>& units) {
    // Each unit is placed before the next cell is drawn, so the next search already sees that cell
    // as occupied.
    for (const Ref<SceneObject>& unit : units) PutOn(board, unit, board.FindRandomEmptyEnemyGrid());
}
void SpawnPlayerRandomToBoard(ChessBoardHexagon& board, const std::vector<Ref<SceneObject>>& units) {
    for (const Ref<SceneObject>& unit : units) PutOn(board, unit, board.FindRandomEmptyPlayerGrid());
}

}  // namespace talvenor::BoardSearch
