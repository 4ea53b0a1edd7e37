#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

/// The loaded scene. A scene is a function that builds its objects; SCENE registers it under its name.
class Scenes {
public:
    /// Replaces the loaded scene at the end of this frame; objects kept between scenes stay.
    static void Load(std::string_view name);
    static bool IsLoading();
    /// Returns the name of the current scene.
    static std::string_view Active();
    /// Returns the scaled seconds since the scene was loaded.
    static float TimeSinceLoad();

    static Event<void(std::string_view left, std::string_view entered)>& OnChanged();

    /// Finds a shown object by its name, or by its path from the roots with "/"; or the first component of a
    /// class on a shown object.
    static Ref<SceneObject> Find(std::string_view name);
    static std::vector<Ref<SceneObject>> FindAllByTag(std::string_view tag);
    template <class T>
    static Ref<T> Find() {
        for (const Ref<SceneObject>& root : Roots())
            if (T* found = root->GetInChildren<T>()) return found;
        return nullptr;
    }
    static std::vector<Ref<SceneObject>> Roots();

    struct Registration {
        Registration(std::string_view name, void (*build)());
    };

private:
    friend class Loop;
    static void LoadWanted();
    static void Reset();
};

/// Registers the function that builds a scene: SCENE(scene_startup) { SceneObject::Create("Logo")...; }
#define SCENE(name)                                                                             \
    static void BuildScene_##name();                                                            \
    static const ::talvenor::Scenes::Registration registered_##name(#name, &BuildScene_##name); \
    static void BuildScene_##name()

}  // namespace talvenor
