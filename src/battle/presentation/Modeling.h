#pragma once

#include <string_view>

#include "engine/scene/Templates.h"

namespace talvenor {

/// Where a copy stands below its parent.
struct Placement {
    Vector3 position{0}, scale{1};
    Quaternion rotation = kNoRotation;
};

/// Models of heroes, bosses and summoned units, and whatever else stands in the world.
struct Modeling {
    /// Of figures; on a battlefield they are drawn larger, so that one sees what they do.
    static constexpr float kHeight = 1.25f, kLargerOnBoard = 1.35f;

    /// An object for a unit, with its model below it. The tag names its side, and so the way it faces.
    static Ref<SceneObject> LoadPrefab(std::string_view path, std::string_view tag);
    /// The model alone, which nobody moves yet.
    static Ref<SceneObject> LoadModel(std::string_view name, const Ref<SceneObject>& parent);

    /// A copy from the pool. Empty, with a line in the log, when there is no such template.
    static Ref<SceneObject> LoadPrefab(std::string_view path, const Placement& place = {},
                                       std::string_view tag = "", const Ref<SceneObject>& parent = nullptr);
    static Ref<SceneObject> LoadPrefab(const Ref<SceneObject>& original, const Ref<SceneObject>& parent,
                                       bool resetScale = true);
    /// A copy with a component of type T on it, not from the pool.
    template <class T>
    static Ref<SceneObject> LoadObject(std::string_view path, const Placement& place,
                                       const Ref<SceneObject>& parent, std::string_view tag) {
        Ref<SceneObject> object = LoadGameObject(path, place, tag, parent);
        if (object) object->GetOrAdd<T>();
        return object;
    }
    static Ref<SceneObject> LoadGameObject(std::string_view path, const Placement& place,
                                           std::string_view tag, const Ref<SceneObject>& parent);
    template <class T>
    static typename ResourceOf<T>::Handle LoadResource(std::string_view path) {
        return Resources::Load<T>(path);
    }

    /// Out of every camera's view.
    static void GotoBeach(const Ref<SceneObject>& Target);
    static void ResetTransfrom(const Ref<SceneObject>& Target);
};

}  // namespace talvenor
