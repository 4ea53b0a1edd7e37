#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// Calls the hooks that run in every frame or step, and destroys objects. Each of these hooks has a list of
/// the components that override it, so other components cost nothing.
class SceneLoop {
public:
    static void FixedStep();
    static void Frame();
    static void LateFrame();
    static void Quit();
    /// Destroys what was passed to Destroy.
    static void EndFrame();
    /// Destroys all objects of the scene. With `all` also those kept between scenes, and the templates.
    static void Clear(bool all);

    static void AddToHookLists(Component& component);
    static void RemoveFromHookLists(Component& component);
    /// Ends an object with everything below it, or a component; does nothing for null.
    static void EndNow(Object* object);
    static void EndLater(Object* object);

    static std::vector<std::unique_ptr<SceneObject>>& Roots();
    static std::vector<std::unique_ptr<SceneObject>>& Templates();

private:
    static void Walk(int which, void (Component::*hook)());
};

}  // namespace talvenor
