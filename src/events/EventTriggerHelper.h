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

}  // namespace talvenor
