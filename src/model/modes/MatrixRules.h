#pragma once

#include "engine/values/List.h"
#include "model/modes/EMatrixTile.h"

namespace talvenor {

struct ConfigMatrixGameModeRecord;
struct MatrixMode;

/// The rules of the floor where the player is. The game and the backend make the same calls in the same
/// order, so both get the same floor. Open, RemoveDefeatedEnemy and Freeze return the tiles that have
/// changed, beginning with `tile`.
struct MatrixRules {
    using Stage = ConfigMatrixGameModeRecord;

    /// Opens a hidden tile. This can wake up enemies on it or beside it, which lock the hidden tiles around
    /// them.
    static List<int> Open(MatrixMode& run, const Stage& stage, int tile);
    /// Removes a fallen enemy, and leaves its runes. Does nothing on a tile without an enemy.
    static List<int> RemoveDefeatedEnemy(MatrixMode& run, const Stage& stage, int tile);
    /// Freezes an enemy for good, so it no longer locks any tiles.
    static List<int> Freeze(MatrixMode& run, int tile);
    /// Empties a tile whose content was taken or used up.
    static void SetEmpty(MatrixMode& run, int tile);

    /// Returns the tiles that a cannon's shot crosses, up to the edge. Directions are 0 up, 1 to the right, 2
    /// down, 3 to the left.
    static List<int> LineOfFire(const MatrixMode& run, int cannon, int direction);
    /// Returns whether a shot in that direction meets an enemy or a hidden tile.
    static bool HasTarget(const MatrixMode& run, int cannon, int direction);
    static constexpr int kDirections = 4;
};

}  // namespace talvenor
