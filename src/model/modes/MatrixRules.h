#pragma once

#include "engine/values/List.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

struct ConfigMatrixGameModeRecord;
struct MatrixMode;

/// All that rewrites the floor where the player is. The board and the back end call the same functions in the
/// same order, so both keep the same floor without telling each other. Each answers the tiles that have
/// changed; the first is the tile itself.
struct MatrixRules {
    using Stage = ConfigMatrixGameModeRecord;

    /// Shows what lies below a hidden tile. Enemies lock what is hidden around them.
    static List<int> Open(MatrixMode& run, const Stage& stage, int tile);
    /// An enemy falls, and leaves its runes. Nothing changes when there is no enemy.
    static List<int> Defeat(MatrixMode& run, const Stage& stage, int tile);
    /// An enemy freezes for good, and holds nothing any more.
    static List<int> Freeze(MatrixMode& run, int tile);
    /// What lay there was taken or used up.
    static void SetEmpty(MatrixMode& run, int tile);

    /// The tiles that a cannon's shot crosses, up to the edge: 0 up, 1 to the right, 2 down, 3 to the left.
    static List<int> LineOfFire(const MatrixMode& run, int cannon, int direction);
    /// Whether a shot that way hits anybody, or opens anything.
    static bool HasTarget(const MatrixMode& run, int cannon, int direction);
    static constexpr int kDirections = 4;
};

}  // namespace talvenor
