#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Rotates its object all the time.
struct AutoRotate : Component {
    Vector3 rotation{0};      // degrees a second about each axis
    bool isUnscaled = false;  // also while the battle stands still
    void OnFrame() override;
};

}  // namespace talvenor
