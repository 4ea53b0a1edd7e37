#pragma once

#include "engine/io/Resources.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Scene objects to make copies of, by their path in the content:
/// Resources::Load<SceneObject>("Dialogs/PopupRune"). Code that can build some of them listens to OnRequested
/// and returns the template, or null for a path that is not its own. The first one found counts.
struct Templates {
    static Event<Ref<SceneObject>(std::string_view path)>& OnRequested();
};

template <>
struct ResourceOf<SceneObject> {
    using Handle = Ref<SceneObject>;
    static Handle Load(std::string_view path);
};

}  // namespace talvenor
