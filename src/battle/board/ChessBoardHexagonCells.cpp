// Where on the board: cells around a cell, free ones, and those to attack or to jump from.

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <tuple>

#include "battle/board/ChessBoardHexagon.h"
#include "battle/units/AIController.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"

namespace talvenor {
namespace {

int IndexDistance(Vector2Int a, Vector2Int b) { return Vector2Int{a.x - b.x, a.y - b.y}.SquaredLength(); }

template <class Test>
Cells Keep(const Cells& cells, Test&& test) {
    Cells kept;
    for (ChessPiece* cell : cells)
        if (test(*cell)) kept.Add(cell);
    return kept;
}

bool HasNoUnit(const ChessPiece& cell) { return !cell.chessObj(); }

}  // namespace

ChessPiece* Cells::Random() const {
    return count_ == 0 ? nullptr : cells_[talvenor::Random::Battle().Int(0, count_)];
}

Cells ChessBoardHexagon::FindNeighborSquares(Vector2Int centre, int range) const {
    Cells cells;
    ForEachCell([&](ChessPiece& cell) {
        if (cell.IsActive() && cell.GridPoint() != centre && KMathf::InRange(cell.GridPoint(), centre, range))
            cells.Add(&cell);
    });
    return cells;
}

Cells ChessBoardHexagon::FindEmptySquaresSurround(Vector2Int centre, int range) const {
    return Keep(FindNeighborSquares(centre, range), HasNoUnit);
}

ChessPiece* ChessBoardHexagon::SquareEmptyInRange(Vector2Int centre, int range) const {
    return FindEmptySquaresSurround(centre, range).Random();
}

ChessPiece* ChessBoardHexagon::FindRandomEmptySquareSurround(Vector2Int centre) const {
    for (int range = 1; range <= 8; ++range)
        if (ChessPiece* cell = SquareEmptyInRange(centre, range)) return cell;
    return nullptr;
}

Vector2Int ChessBoardHexagon::FindEmptySquaresSurround(Vector2Int centre) const {
    return FindEmptySurround(centre, [&](const ChessPiece* a, const ChessPiece* b) {
        return KMathf::RangeHexOdd_R(a->GridPoint(), centre) < KMathf::RangeHexOdd_R(b->GridPoint(), centre);
    });
}

Vector2Int ChessBoardHexagon::EmptySquareNearestPoint(Vector2Int point) const {
    Vector2Int nearest = BoardGeometryHexagon::EMPTY_GRID;
    for (int c = 0; c < COLUMN; ++c)
        for (int r = 0; r < ROW; ++r)
            if (map[c][r] == 0 &&
                (!Is_::GridValid(nearest) || IndexDistance(point, {c, r}) < IndexDistance(point, nearest)))
                nearest = {c, r};
    return nearest;
}

std::vector<Vector2Int> ChessBoardHexagon::GetFreeGridAroundTarget(Vector2Int target, int range) const {
    std::vector<Vector2Int> free;
    if (!Is_::GridValid(target)) return free;
    for (int r = 1; r <= range; ++r) {
        for (Vector2Int step :
             {Vector2Int{-r, 0}, {r, 0}, {0, -r}, {0, r}, {-r, -r}, {-r, r}, {r, -r}, {r, r}}) {
            Vector2Int cell{target.x + step.x, target.y + step.y};
            if (IsFreeGrid(cell)) free.push_back(cell);
        }
    }
    return free;
}

bool ChessBoardHexagon::IsGridSurrounded(Vector2Int centre, int range) const {
    const int firstX = std::max(0, centre.x - range), lastX = std::min(COLUMN - 1, centre.x + range);
    const int firstY = std::max(0, centre.y - range), lastY = std::min(ROW - 1, centre.y + range);
    for (int x = firstX; x <= lastX; ++x) {
        for (int y = firstY; y <= lastY; ++y) {
            const ChessPiece* cell = pieces_[x][y];
            if (!cell || Vector2Int(x, y) == centre || !KMathf::InRange({x, y}, centre, range)) continue;
            if (!cell->chessObj() || map[x][y] == 0) return false;
        }
    }
    return true;
}

Cells ChessBoardHexagon::FindEmptySquares() const {
    Cells cells;
    ForEachCell([&](ChessPiece& cell) {
        if (HasNoUnit(cell) && cell.IsActive()) cells.Add(&cell);
    });
    return cells;
}

ChessPiece* ChessBoardHexagon::FindRandomEmptySquareOnMyField(bool isPlayerField) const {
    return Keep(FindEmptySquares(), [&](ChessPiece& cell) { return (cell.Y <= ROW / 2) == isPlayerField; })
        .Random();
}

ChessPiece* ChessBoardHexagon::FindEmptySquareOnEdge() const {
    return Keep(FindEmptySquares(),
                [](ChessPiece& cell) {
                    return cell.X == 0 || cell.X == COLUMN - 1 || cell.Y == 1 || cell.Y == ROW - 2;
                })
        .Random();
}

Vector2Int ChessBoardHexagon::FindRandomEmptyGridAtLowestLine(int teamId, bool isBack) const {
    bool isPlayer = teamId == 0;
    int first = isBack ? (isPlayer ? 0 : ROW - 1) : (isPlayer ? ROW / 2 - 1 : ROW - ROW / 2);
    int step = isBack == isPlayer ? 1 : -1;
    std::vector<Vector2Int> row;
    for (int r = first; r >= 0 && r < ROW && row.empty(); r += step)
        for (int c = 0; c < COLUMN; ++c)
            if (map[c][r] == 0) row.push_back({c, r});
    if (row.empty()) return BoardGeometryHexagon::EMPTY_GRID;
    Vector2Int middle{COLUMN / 2 - 1, first};
    if (std::ranges::find(row, middle) != row.end()) return middle;

    if (!isBack) {
        const auto& formation = isPlayer ? PLAYER_FORMATION : ENEMY_FORMATION;
        row.assign(formation.begin(), formation.end());
    }
    bool ascending = Random::Battle().Int(0, 2) == 1;
    for (int i : ascending ? std::array{0, 1, 2} : std::array{2, 1, 0})
        if (i < static_cast<int>(row.size()) && map[row[i].x][row[i].y] == 0) return row[i];
    std::erase_if(row, [&](Vector2Int cell) { return map[cell.x][cell.y] != 0; });
    if (row.empty()) return BoardGeometryHexagon::EMPTY_GRID;
    return row[Random::Battle().Int(0, static_cast<int>(row.size()))];
}

bool ChessBoardHexagon::IsFartherFrom(Vector2Int b, Vector2Int x, Vector2Int y) {
    return std::pair(-IndexDistance(b, x), b.y - x.y) < std::pair(-IndexDistance(b, y), b.y - y.y);
}

ChessPiece* ChessBoardHexagon::FindFarthestEmptySquareCanAttackTo(Vector2Int from, Vector2Int to,
                                                                  int range) const {
    if (!Is_::GridValid(to)) return nullptr;
    return FindFarthestSquare(FindEmptySquaresSurround(to, range), from);
}

ChessPiece* ChessBoardHexagon::FindFarthestSquare(const Cells& squares, Vector2Int from) {
    return squares.IsEmpty() ? nullptr : FindFarSquare(squares, from, 0);
}

ChessPiece* ChessBoardHexagon::FindFarSquare(Cells squares, Vector2Int from, int far) {
    std::stable_sort(squares.begin(), squares.end(), [&](ChessPiece* x, ChessPiece* y) {
        return IsFartherFrom(from, x->GridPoint(), y->GridPoint());
    });
    return squares[far];
}

Cells ChessBoardHexagon::FindPieceHadChess(Vector2Int centre, int range) const {
    Cells cells;
    ForEachCell([&](ChessPiece& cell) {
        const bool isNear = std::abs(cell.X - centre.x) <= range && std::abs(cell.Y - centre.y) <= range;
        if (isNear && cell.GridPoint() != centre && !HasNoUnit(cell)) cells.Add(&cell);
    });
    return cells;
}

ChessPiece* ChessBoardHexagon::FindSquareRelateAOE(BaseCharacter& finder, float radius) const {
    const Ref<BaseCharacter> enemy = FindARandomEnemy(finder);
    if (!enemy) return &GetPiece({0, 0});
    const auto inside = [edge = FloorToInt(radius)](int place, int size) {
        const int middle = 3;
        return std::clamp(place, std::min(edge, middle), std::max(size - edge, middle));
    };
    return &GetPiece({inside(enemy->GridPoint().x, COLUMN), inside(enemy->GridPoint().y, ROW)});
}

bool ChessBoardHexagon::IsInsideCircle(Vector2Int cell, Vector2Int centre, float radius) {
    return KMathf::InRange(cell, centre, FloorToInt(radius));
}
bool ChessBoardHexagon::IsInsideCircle(Vector2Int cell, Vector2 centre, float radius) const {
    return glm::distance(PosByGrid(cell), centre) <= radius;
}

ChessPiece* ChessBoardHexagon::FindNearestEmptySquareCanAttackTo(Vector2Int to, int range) const {
    if (!Is_::GridValid(to)) return nullptr;
    ChessPiece* best = nullptr;
    for (ChessPiece* cell : FindEmptySquaresSurround(to, range))  // the last of the farthest
        if (!best ||
            KMathf::RangeHexOdd_R(cell->GridPoint(), to) >= KMathf::RangeHexOdd_R(best->GridPoint(), to))
            best = cell;
    return best;
}

ChessPiece* ChessBoardHexagon::AssasinInitFind(BaseCharacter& assassin, BaseCharacter& victim,
                                               int range) const {
    Cells free = FindEmptySquaresSurround(victim.GridPoint(), range);
    bool isPlayer = assassin.IdTeam() == 0;
    int column = assassin.GridPoint().x;
    bool isMiddleSlot = static_cast<AIController&>(assassin.Controller()).idxFormation == 1;
    // The rows behind the victim first; within a row the assassin's own column, then the side it comes from.
    bool rightFirst = (column > (isMiddleSlot && isPlayer ? 1 : 2)) == isPlayer;
    auto best = std::ranges::min_element(free, {}, [&](ChessPiece* cell) {
        return std::tuple(isPlayer ? -cell->Y : cell->Y, isMiddleSlot && cell->X != column,
                          rightFirst ? -cell->X : cell->X);
    });
    return best == free.end() ? nullptr : *best;
}

ChessPiece* ChessBoardHexagon::FindARandomSquareInRadius(Vector2Int centre, float radius) const {
    int range = CeilToInt(radius);
    return Keep(FindNeighborSquares(centre, range),
                [&](ChessPiece& cell) {
                    return std::sqrt(static_cast<float>(IndexDistance(cell.GridPoint(), centre))) <=
                           static_cast<float>(range * range);
                })
        .Random();
}

}  // namespace talvenor
