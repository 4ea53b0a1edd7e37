#pragma once

#include "model/modes/EMatrixTile.h"

namespace talvenor {

/// The sounds of the matrix board, by the kind of tile. Kinds without one are silent.
struct MatrixGameSFXPlayer {
    static void PlayOnInteract(EMatrixTile tile);
    static void PlayOnTriggerAbility(EMatrixTile tile);  // the tile's ability or weapon goes off
    static void PlayOnHit(EMatrixTile tile);             // something arrives, such as a shot
};

}  // namespace talvenor
