#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// What heroes of one race, or of one class, gain together, and which of them the player has. A tap shows
/// what each step gives.
class SynergyTab : public Component {
public:
    Ref<SceneObject> race_content, class_content;

    void OnEnabled() override { Setup(); }

private:
    void Setup();
};

}  // namespace talvenor
