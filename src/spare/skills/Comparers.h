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

/// Sorts the unit farthest from a cell first, despite its name.
struct ICompareNearer {
    Vector2Int Position_;
    bool operator()(const Ref<ICharacter>& x, const Ref<ICharacter>& y) const;
};

/// Sorts cells with a unit first, and then the cells farthest from `Position_`.
struct IFartherAndFree {
    Vector2Int Position_;
    bool operator()(const ChessPiece* x, const ChessPiece* y) const;
};
/// Sorts cells with a unit first, then cells outside the row of `Position_`, and then the nearest ones.
struct IAssasinCompare {
    Vector2Int Position_;
    bool operator()(const ChessPiece* x, const ChessPiece* y) const;
};

}  // namespace talvenor
