#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Turns to and fro between two directions, in Euler degrees.
struct RotateSin : Component {
    Vector3 minRotation{0}, maxRotation{0};
    float rate = 0;
    void OnFrame() override;
};

struct ScaleSin : Component {
    Vector3 minScale{0}, maxScale{0};
    float rate = 0;
    void OnFrame() override;
};

struct MovePingPong : Component {
    float distance = 1, speed = 1;
    bool revertDir = false;
    bool freezeX = false, freezeY = false, freezeZ = false;
    float curTime = 0;
    void OnFrame() override;
};

}  // namespace talvenor
