#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// What heroes of one race, or of one class, gain together. A tap tells how many it takes, and who they are.
class SynergyTab : public Component {
public:
    Ref<SceneObject> race_content, class_content;

    void OnFirstFrame() override { Setup(); }

private:
    void Setup();
};

}  // namespace talvenor
