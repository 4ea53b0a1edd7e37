#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Selectable;

/// How steps of the tutorial find and prepare what they are about.
struct TutorialMarkers {
    /// The object of a name with a TutorialPlaceHolder, shown or not, below a root that is shown.
    static Ref<SceneObject> Find(std::string_view root, std::string_view name);
    /// The player can tap it now, and it looks like that.
    static void MakeUsable(Selectable& widget);
};

}  // namespace talvenor
