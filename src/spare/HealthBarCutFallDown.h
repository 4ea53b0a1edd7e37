#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// A piece that was cut off a health bar. It stays for a moment, fades quickly and is gone.
class HealthBarCutFallDown : public Component {
public:
    void OnFrame() override;

private:
    float secondsLeft_ = 0.6f + 0.5f;  // until it fades
};

}  // namespace talvenor
