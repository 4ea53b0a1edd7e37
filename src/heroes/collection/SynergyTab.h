#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// What heroes of one race, or of one class, gain together. A tap shows how many heroes that takes, and which
/// heroes count.
class SynergyTab : public Component {
public:
    Ref<SceneObject> race_content, class_content;

    void OnFirstFrame() override { Setup(); }

private:
    void Setup();
};

}  // namespace talvenor
