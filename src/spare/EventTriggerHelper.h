#pragma once

#include "engine/scene/Component.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Lets a designer's button or animation run an operation of another object.
class EventTriggerHelper : public Component {
public:
    Ref<SceneObject> target;
    Text nameFunction;

    void TriggerEvent();
};

/// Runs the operation whenever its own object is shown.
class OnEnableTriggerHelper : public EventTriggerHelper {
public:
    void OnEnabled() override { TriggerEvent(); }
};

}  // namespace talvenor
