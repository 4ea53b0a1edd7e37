#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Keeps an effect at the place of a unit without turning with it. Hides it when the unit is hidden or gone.
class EffectFollow : public Component {
public:
    Ref<SceneObject> target;

    void OnLateFrame() override {
        if (target && target->IsShown()) {
            Owner().transform.SetPosition(target->transform.Position());
        } else {
            Owner().SetActive(false);
        }
    }
    void OnDisabled() override { target = nullptr; }
};

}  // namespace talvenor
