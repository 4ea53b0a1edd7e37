#pragma once

#include "battle/targeting/Comparers.h"

namespace talvenor {

/// Sorts the lowest attack first, despite its name.
bool ICompareATKLarger(const Ref<ICharacter>& x, const Ref<ICharacter>& y);
/// Both sort the highest value first.
bool ICompareATKSmaller(const Ref<ICharacter>& x, const Ref<ICharacter>& y);
bool ICompareHPLarger(const Ref<ICharacter>& x, const Ref<ICharacter>& y);
/// Sorts the player's side first; IComparePlayer sorts the other side first.
bool ICompareEnemies(const Ref<ICharacter>& x, const Ref<ICharacter>& y);
bool IComparePlayer(const Ref<ICharacter>& x, const Ref<ICharacter>& y);

/// The farthest from a cell first.
struct ICompareNearer {
    Vector2Int Position_;
    bool operator()(const Ref<ICharacter>& x, const Ref<ICharacter>& y) const;
};

/// Cells that hold a unit first, then the farthest from a cell.
struct IFartherAndFree {
    Vector2Int Position_;
    bool operator()(const ChessPiece* x, const ChessPiece* y) const;
};
/// Cells that hold a unit first, then the nearest, but those in the cell's own row last.
struct IAssasinCompare {
    Vector2Int Position_;
    bool operator()(const ChessPiece* x, const ChessPiece* y) const;
};

}  // namespace talvenor
