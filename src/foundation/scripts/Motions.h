#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

// Simple motions that designers put on things.

struct AutoRotate : Component {
    Vector3 rotation{0};      // degrees a second about each axis
    bool isUnscaled = false;  // also while the battle stands still
    void OnFrame() override;
};

}  // namespace talvenor
