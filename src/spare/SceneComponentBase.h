#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// A component that finds its way around its object.
class SceneComponentBase : public Component {
public:
    /// Calls a described operation of this component after some seconds.
    void Invoke(std::string_view task, float time);

    /// An object below another one, by its name in any case: a child before what lies below the children.
    static Ref<SceneObject> FindInChildren(const Ref<SceneObject>& t, std::string_view name);
    static void SetLayerRecursively(const Ref<SceneObject>& go, int layer) { go->SetLayerOfAll(layer); }
};

}  // namespace talvenor
