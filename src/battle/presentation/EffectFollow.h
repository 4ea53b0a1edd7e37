#pragma once

#include "engine/scene/Pool.h"

namespace talvenor {

/// Keeps an effect at the place of a unit without turning with it. It ends when the unit is hidden or gone.
class EffectFollow : public Component {
public:
    Ref<SceneObject> target;

    void OnLateFrame() override {
        if (target && target->IsShown()) {
            Owner().transform.SetPosition(target->transform.Position());
        } else {
            Pool::Of("QEV").Return(&Owner());
        }
    }
    void OnDisabled() override { target = nullptr; }
};

}  // namespace talvenor
