#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Rotates its object continuously.
struct AutoRotate : Component {
    Vector3 rotation{0};      // degrees a second about each axis
    bool isUnscaled = false;  // also rotates while the game is paused
    void OnFrame() override;
};

}  // namespace talvenor
