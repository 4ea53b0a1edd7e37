#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Keys 1 to 9 write a picture of the screen at so many times its size, key 0 at ten times.
struct ScreenshotController : Component {
    void OnFrame() override;
};

}  // namespace talvenor
