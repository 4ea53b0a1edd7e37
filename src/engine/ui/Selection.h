#pragma once

#include "engine/core/Event.h"

namespace talvenor {

class SceneObject;

/// The widget that the Return key presses, if there is one. Touches can change it.
class Selection {
public:
    static Ref<SceneObject> Get();
    static void Set(Ref<SceneObject> object);

    /// Raised when a touch presses a widget such as a button, also a grey one.
    static Event<void(const SceneObject& widget)>& OnPressed();
};

}  // namespace talvenor
