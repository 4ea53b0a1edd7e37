// Finds cells and units on the board: cells around a cell, free ones, places to attack from or jump to, and
// the farthest unit.

#include <algorithm>
#include <tuple>

#include "battle/board/ChessBoardHexagon.h"
#include "battle/units/AIController.h"
#include "engine/math/Random.h"

namespace talvenor {
namespace {

int IndexDistance(Vector2Int a, Vector2Int b) { return Vector2Int{a.x - b.x, a.y - b.y}.SquaredLength(); }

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
    return FindNeighborSquares(centre, range).Where(HasNoUnit);
}

ChessPiece* ChessBoardHexagon::SquareEmptyInRange(Vector2Int centre, int range) const {
    return FindEmptySquaresSurround(centre, range).Random();
}

ChessPiece* ChessBoardHexagon::FindRandomEmptySquareSurround(Vector2Int centre) const {
    for (int range = 1; range <= 8; ++range)
        if (ChessPiece* cell = SquareEmptyInRange(centre, range)) return cell;
    return nullptr;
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
        const auto& formation = FormationOf(isPlayer);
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
    const auto farthest = std::ranges::min_element(squares, [&](const ChessPiece* x, const ChessPiece* y) {
        return IsFartherFrom(from, x->GridPoint(), y->GridPoint());
    });
    return farthest == squares.end() ? nullptr : *farthest;
}

ChessPiece* ChessBoardHexagon::FindNearestEmptySquareCanAttackTo(Vector2Int to, int range) const {
    if (!Is_::GridValid(to)) return nullptr;
    ChessPiece* best = nullptr;
    for (ChessPiece* cell : FindEmptySquaresSurround(to, range))  // the last of equally far cells wins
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
    // Prefers the rows behind the victim. Within a row, an assassin from the middle slot prefers its own
    // column, and then each assassin prefers the side that it comes from.
    bool rightFirst = (column > (isMiddleSlot && isPlayer ? 1 : 2)) == isPlayer;
    auto best = std::ranges::min_element(free, {}, [&](ChessPiece* cell) {
        return std::tuple(isPlayer ? -cell->Y : cell->Y, isMiddleSlot && cell->X != column,
                          rightFirst ? -cell->X : cell->X);
    });
    return best == free.end() ? nullptr : *best;
}

Ref<BaseCharacter> ChessBoardHexagon::Farthest(BaseCharacter& from, int ownTeam,
                                               const Units& exceptions) const {
    BaseCharacter* best = nullptr;
    ForEachCell([&](const ChessPiece& cell) {
        BaseCharacter* unit = cell.chessCharacter.Get();
        if (!unit || unit == &from || unit->IdTeam() == ownTeam ||
            std::ranges::find(exceptions, cell.chessCharacter) != exceptions.end())
            return;
        if (!best || IsFartherFrom(from.GridPoint(), unit->GridPoint(), best->GridPoint())) best = unit;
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
