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

/// The lowest first.
bool ICompareHPSmaller(const Ref<ICharacter>& x, const Ref<ICharacter>& y);

/// The nearest to a cell first.
struct ICompareFather {
    Vector2Int Position_;
    bool operator()(const Ref<ICharacter>& x, const Ref<ICharacter>& y) const;
};

/// Cells that hold a unit first, then by the distance to a cell; of equals the lower column and row.
struct INearerAndFree {
    Vector2Int Position_;
    bool operator()(const ChessPiece* x, const ChessPiece* y) const;
};

/// The nearest to a cell first; of equals the one nearer to the team's own edge.
struct IVector2IntNearer {
    Vector2Int Position_;
    int IdTeam;
    bool operator()(Vector2Int x, Vector2Int y) const;
};

/// The same for cells, but those that hold a unit come first. Chooses where to put a unit that comes back.
struct Sort_SonataUltimate {
    Vector2Int Position_;
    int IdTeam;
    bool operator()(const ChessPiece* x, const ChessPiece* y) const;
};

/// The order in which an assassin chooses targets: units on the edge row first, then by their slots in the
/// formation, in an order that depends on the assassin's own slot.
class ICharacter_AssasinSort {
public:
    explicit ICharacter_AssasinSort(int idxFormation);
    bool operator()(const Ref<AIController>& x, const Ref<AIController>& y) const;

private:
    const std::array<int, 7>& slots_;
};

}  // namespace talvenor
