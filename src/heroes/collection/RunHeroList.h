#pragma once

#include "engine/scene/SceneObject.h"
#include "model/battle/GameMode.h"

namespace talvenor {

/// Everybody who can fight in a run of the dungeon or the matrix, and what life and fury each has left.
struct RunHeroList {
    /// The best first; with `hasRented`, heroes of friends before them as long as they may still be sent.
    static void Show(const Ref<SceneObject>& content, GameMode mode, bool hasRented = false);
};

}  // namespace talvenor
