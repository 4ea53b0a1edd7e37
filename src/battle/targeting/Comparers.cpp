/*
 * Compares units, cells and grid points so that sorting puts the preferred one first. Most
 * comparers here build a key for each side and use a strict less-than, so equal keys leave neither
 * side first, as the standard sorts require. Nearness is the hex distance to Position_, not the
 * distance in the scene.
 */
#include "battle/targeting/Comparers.h"

#include <algorithm>
#include <tuple>

#include "battle/board/ChessPiece.h"
#include "battle/board/KMathf.h"
#include "battle/units/AIController.h"

namespace talvenor {

using Unit = const Ref<ICharacter>&;

bool ICompareHPSmaller(Unit x, Unit y) { return x->CurrentHp() < y->CurrentHp(); }

bool ICompareFather::operator()(Unit x, Unit y) const {
    return KMathf::RangeHexOdd_R(x->GridPoint(), Position_) <
           KMathf::RangeHexOdd_R(y->GridPoint(), Position_);
}

bool INearerAndFree::operator()(const ChessPiece* x, const ChessPiece* y) const {
    const auto key = [this](const ChessPiece& cell) {
        return std::tuple(!cell.chessCharacter, KMathf::RangeHexOdd_R(cell.GridPoint(), Position_), cell.X,
                          cell.Y);
    };
    return key(*x) < key(*y);
}

bool IVector2IntNearer::operator()(Vector2Int x, Vector2Int y) const {
    // Mirrors the rows for the other team. Of two equally near points in rows 2 and 5, team 0
    // prefers row 2, while team 1 compares -2 with -5 and prefers row 5.
    const int sign = IdTeam == 0 ? 1 : -1;
    return std::pair(KMathf::RangeHexOdd_R(x, Position_), sign * x.y) <
           std::pair(KMathf::RangeHexOdd_R(y, Position_), sign * y.y);
}

bool Sort_SonataUltimate::operator()(const ChessPiece* x, const ChessPiece* y) const {
    const bool isTaken = static_cast<bool>(x->chessCharacter);
    if (isTaken != static_cast<bool>(y->chessCharacter)) return isTaken;
    return IVector2IntNearer{Position_, IdTeam}(x->GridPoint(), y->GridPoint());
}

ICharacter_AssasinSort::ICharacter_AssasinSort(int idxFormation)
    : slots_([&]() -> const std::array<int, 7>& {
          // The tables are static because slots_ keeps a reference to the chosen one after the
          // constructor ends.
          static constexpr std::array left{5, 6, 4, 3, 2, 1, 0}, middleLeft{6, 5, 4, 3, 2, 1, 0},
              middle{4, 5, 3, 6, 0, 2, 1}, middleRight{3, 4, 5, 6, 0, 2, 1}, right{4, 3, 5, 6, 0, 2, 1};
          switch (idxFormation) {
              case 0:
              case 4:
                  return left;
              case 3:
                  return middleLeft;
              case 1:
                  return middle;
              case 2:
              case 5:
                  return right;
              default:
                  return middleRight;
          }
      }()) {}

bool ICharacter_AssasinSort::operator()(const Ref<AIController>& x, const Ref<AIController>& y) const {
    const auto key = [&](AIController& unit) {
        const Vector2Int cell = unit.Character()->GridPoint();
        const bool isOnEdge = cell.y == 0;
        const auto slot = std::ranges::find(slots_, unit.idxFormation);
        // A slot that isn't in the table gets -1 and so precedes the listed ones.
        const int order = slot == slots_.end() ? -1 : static_cast<int>(slot - slots_.begin());
        // The first value separates the two groups, so a column is never compared with a slot
        // order. On the edge, column 6 gives -6 and comes before column 2.
        return std::pair(!isOnEdge, isOnEdge ? -cell.x : order);
    };
    return key(*x) < key(*y);
}

}  // namespace talvenor
