#pragma once

#include "model/modes/EMatrixTile.h"

namespace talvenor {

/// The sounds of the matrix board, by the kind of tile. Kinds without one are silent.
struct MatrixGameSFXPlayer {
    static void PlayOnInteract(EMatrixTile tile);
    static void PlayOnTriggerAbility(EMatrixTile tile);  // it does something by itself
    static void PlayOnHit(EMatrixTile tile);             // what it has sent arrives
};

}  // namespace talvenor
