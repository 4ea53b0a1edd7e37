#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Selectable;

/// Finds and prepares the objects that the tutorial points out.
struct TutorialMarkers {
    /// Returns the object of that name with a TutorialPlaceHolder in the tree of `root`. Only `root` itself
    /// has to be shown.
    static Ref<SceneObject> Find(std::string_view root, std::string_view name);
    /// Enables the widget, and removes the grey look of a disabled one.
    static void MakeUsable(Selectable& widget);
};

}  // namespace talvenor
