#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace talvenor {

namespace GameObjectExtension {

template <class T>
T& GetOrAddComponent(const Ref<SceneObject>& go) {
    return go->GetOrAdd<T>();
}
/// Turns an object about the vertical axis to face a point.
void RotateToPosition(const Ref<SceneObject>& go, Vector3 position);

}  // namespace GameObjectExtension

namespace SceneExtensions {

inline bool Available(const Ref<Component>& component) { return static_cast<bool>(component); }
/// Puts an object at the place of its parent, without rotation or scale of its own.
void ResetLocal(const Ref<SceneObject>& target);
/// Sets an object's scale in the world, not within its parent.
void SetLossyScale(const Ref<SceneObject>& go, Vector3 lossyScale);
/// Destroys all children. They leave the parent at once.
void ClearAllChild(const Ref<SceneObject>& parent);
void SetActiveAllChild(const Ref<SceneObject>& parent, bool active);
/// Adds to a number among the preferences, and saves it.
void IncrPlayerPref(std::string_view key, int quantity);

}  // namespace SceneExtensions

namespace ClassExtensions {

/// Sorts what a ray has hit, the nearest first.
template <class Hit>
void Sort(std::vector<Hit>& hits) {
    std::ranges::stable_sort(hits, {}, &Hit::distance);
}

}  // namespace ClassExtensions
}  // namespace talvenor
