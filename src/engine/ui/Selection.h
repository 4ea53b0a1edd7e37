#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

class SceneObject;

/// The widget that the player has touched last. Touching anything else ends that.
class Selection {
public:
    static Ref<SceneObject> Get();
    static void Set(Ref<SceneObject> object);
};

}  // namespace talvenor
