/*
 * Orderings for units and board cells, in which true means that x goes before y.
 */
#include "spare/skills/Comparers.h"

#include <tuple>

#include "battle/board/ChessPiece.h"
#include "battle/board/KMathf.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

using Unit = const Ref<ICharacter>&;

// The comparison is strict, so equal units give false both ways, as the standard sorts require.
bool ICompareATKLarger(Unit x, Unit y) { return x->AttackDamage() < y->AttackDamage(); }
bool ICompareATKSmaller(Unit x, Unit y) { return x->AttackDamage() > y->AttackDamage(); }
bool ICompareHPLarger(Unit x, Unit y) { return x->CurrentHp() > y->CurrentHp(); }
bool ICompareEnemies(Unit x, Unit y) { return x->IdTeam() < y->IdTeam(); }
bool IComparePlayer(Unit x, Unit y) { return x->IdTeam() > y->IdTeam(); }
bool ICompareNearer::operator()(Unit x, Unit y) const { return ICompareFather{Position_}(y, x); }

bool IFartherAndFree::operator()(const ChessPiece* x, const ChessPiece* y) const {
    const auto key = [this](const ChessPiece& cell) {
        // False sorts before true, and the negated range puts far cells first. Occupied cells at
        // ranges 5 and 2 and an empty one at 9 have keys that start (false, -5), (false, -2) and
        // (true, -9), and sort in that order. X and Y settle ties.
        return std::tuple(!cell.chessCharacter, -KMathf::RangeHexOdd_R(cell.GridPoint(), Position_), cell.X,
                          cell.Y);
    };
    return key(*x) < key(*y);
}
bool IAssasinCompare::operator()(const ChessPiece* x, const ChessPiece* y) const {
    const auto key = [this](const ChessPiece& cell) {
        // Cells in the row of Position_ give true here, so they go after the others even when they
        // are nearer.
        return std::tuple(!cell.chessCharacter, cell.Y == Position_.y,
                          KMathf::RangeHexOdd_R(cell.GridPoint(), Position_), cell.X, cell.Y);
    };
    return key(*x) < key(*y);
}

}  // namespace talvenor
