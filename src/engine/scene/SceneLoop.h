#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace talvenor {

/// What the loop drives of the scene: the components that want to be called, in flat lists, so that all
/// others cost nothing; and the objects that have to go.
class SceneLoop {
public:
    static void FixedStep();
    static void Frame();
    static void LateFrame();
    static void Quit();
    /// Ends what was destroyed during the frame.
    static void EndFrame();
    /// Takes the scene down, with the objects kept between scenes and the templates when `all` is asked for.
    static void Clear(bool all);

    static void Enlist(Component& component);
    static void Dismiss(Component& component);
    /// With what lies below it; nothing for null.
    static void EndNow(Object* object);
    static void EndLater(Object* object);

    static std::vector<std::unique_ptr<SceneObject>>& Roots();
    static std::vector<std::unique_ptr<SceneObject>>& Templates();

private:
    static void Walk(int which, void (Component::*hook)());
};

}  // namespace talvenor
