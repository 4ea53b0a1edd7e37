#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Moves a camera over the ground while the player drags: the farther from where the drag began, the faster.
struct CameraDrag : Component {
    float dragSpeed = 2;  // way in a 60th of a second, if the finger is a whole screen from where it began
    bool RevertDragDir = true;
    bool FreezeX = false, FreezeZ = false;
    Vector2 capPosX{0}, capPosZ{0};  // limits of its position, relative to the parent
    void OnFrame() override;

private:
    Vector2 dragOrigin_{0};
};

}  // namespace talvenor
