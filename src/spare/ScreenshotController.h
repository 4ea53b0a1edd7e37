#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Keys 1 to 9 save a picture of the screen at one to nine times its size, key 0 at ten times.
struct ScreenshotController : Component {
    void OnFrame() override;
};

}  // namespace talvenor
