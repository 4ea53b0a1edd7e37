#pragma once

#include "engine/describe/Asset.h"
#include "engine/math/Vector.h"
#include "engine/values/List.h"

namespace talvenor {

/// How much a camera shows on screens of different shapes.
struct SOCameraSettings : Asset {
    struct CameraSizeItem {
        Vector2 screenAspect{0};
        float cameraSize = 0;
    };
    List<CameraSizeItem> Settings;
};

}  // namespace talvenor
