#pragma once

#include "engine/scene/Pool.h"

namespace talvenor {

/// Keeps its object at the place of another one, or at an offset from it, without turning with it.
class FollowTarget : public Component {
public:
    Ref<SceneObject> target;
    Vector3 offsetPos{0};

    void OnLateFrame() override {
        if (target) Owner().transform.SetPosition(target->transform.Position() + offsetPos);
    }
};

/// Makes an effect follow an object, such as a unit. The effect ends when the object is hidden or gone.
class EffectFollow final : public FollowTarget {
public:
    void OnLateFrame() override {
        if (target && target->IsShown()) {
            FollowTarget::OnLateFrame();
        } else {
            Pool::Of("QEV").Return(&Owner());
        }
    }
    void OnDisabled() override { target = nullptr; }
};

}  // namespace talvenor
