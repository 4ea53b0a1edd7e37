#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// What the loop drives in the scene: the components that override a hook, in flat lists, so that all others
/// cost nothing; and the objects to be destroyed.
class SceneLoop {
public:
    static void FixedStep();
    static void Frame();
    static void LateFrame();
    static void Quit();
    /// Ends what was destroyed during the frame.
    static void EndFrame();
    /// Destroys all objects of the scene. With `all` also those kept between scenes, and the templates.
    static void Clear(bool all);

    static void Enlist(Component& component);
    static void Dismiss(Component& component);
    /// Ends an object with everything below it, or a component; does nothing for null.
    static void EndNow(Object* object);
    static void EndLater(Object* object);

    static std::vector<std::unique_ptr<SceneObject>>& Roots();
    static std::vector<std::unique_ptr<SceneObject>>& Templates();

private:
    static void Walk(int which, void (Component::*hook)());
};

}  // namespace talvenor
