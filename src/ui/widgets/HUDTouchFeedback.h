#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

class ParticleBurst;

/// Shows where the player has touched the screen, and raises OnTouch.
class HUDTouchFeedback : public Component {
public:
    Ref<ParticleBurst> fxTouch;

    static Event<void()>& OnTouch();

    void OnCreated() override;
    void OnFrame() override;
};

}  // namespace talvenor
