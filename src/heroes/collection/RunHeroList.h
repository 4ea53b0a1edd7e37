#pragma once

#include "engine/scene/SceneObject.h"
#include "model/battle/GameMode.h"

namespace talvenor {

/// The heroes in a run of the dungeon or the matrix, and the HP and fury that each has left.
struct RunHeroList {
    /// Lists the best heroes first. With `hasRented`, friends' heroes that can still be sent precede them.
    static void Show(const Ref<SceneObject>& content, GameMode mode, bool hasRented = false);
};

}  // namespace talvenor
