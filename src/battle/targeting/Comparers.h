#pragma once

#include <array>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class AIController;
class CCharacter;
class ChessPiece;
using ICharacter = CCharacter;

// Orders for sorting units, cells and grid points: whether x comes before y.

/// Puts the unit with the lowest HP first.
bool ICompareHPSmaller(const Ref<ICharacter>& x, const Ref<ICharacter>& y);

/// Puts the unit that is nearest to a cell first.
struct ICompareFather {
    Vector2Int Position_;
    bool operator()(const Ref<ICharacter>& x, const Ref<ICharacter>& y) const;
};

/// Puts cells with a unit first, then sorts by the distance to a cell. Among equal cells, the lower column
/// and row come first.
struct INearerAndFree {
    Vector2Int Position_;
    bool operator()(const ChessPiece* x, const ChessPiece* y) const;
};

/// Puts the grid point that is nearest to a cell first. Among equally near ones, the one nearer to the team's
/// own edge comes first.
struct IVector2IntNearer {
    Vector2Int Position_;
    int IdTeam;
    bool operator()(Vector2Int x, Vector2Int y) const;
};

/// Sorts like IVector2IntNearer, but puts cells with a unit first.
struct Sort_SonataUltimate {
    Vector2Int Position_;
    int IdTeam;
    bool operator()(const ChessPiece* x, const ChessPiece* y) const;
};

/// The order in which an assassin chooses targets: units on the player's last row first, then by their slots
/// in the formation, in an order that depends on the assassin's own slot.
class ICharacter_AssasinSort {
public:
    explicit ICharacter_AssasinSort(int idxFormation);
    bool operator()(const Ref<AIController>& x, const Ref<AIController>& y) const;

private:
    const std::array<int, 7>& slots_;
};

}  // namespace talvenor
