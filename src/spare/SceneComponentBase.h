#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// A base for components, with helpers for their objects.
class SceneComponentBase : public Component {
public:
    /// Calls a described operation of this component after some seconds.
    void Invoke(std::string_view task, float time);

    /// Finds an object below `t` by its name in any case. Children come before objects further below.
    static Ref<SceneObject> FindInChildren(const Ref<SceneObject>& t, std::string_view name);
    static void SetLayerRecursively(const Ref<SceneObject>& go, int layer) { go->SetLayerOfAll(layer); }
};

}  // namespace talvenor
