#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Box;
class Camera;

/// Finds scene objects, their directions and their places on the screen. The place of a widget is that of
/// its pivot. Viewport places are fractions of a camera's picture.
namespace TransformExtensions {

using Object = const SceneObject&;

// These turn objects in the plane of the screen. `forward` is where the object looks while it isn't turned:
// up, (0, 1), or else to the right.

void LookAt2D(SceneObject& self, Vector3 target, Vector2 forward);
inline void LookAt2D(SceneObject& self, Object target, Vector2 forward) {
    LookAt2D(self, target.transform.Position(), forward);
}
/// Returns the angle that LookAt2D would give the object, from 0 to 360 degrees.
float LookAtAngle2D(Object self, Vector3 target, Vector2 forward);
inline float GetForwardDiffPoint(Vector2 forward) { return forward == Vector2(0, 1) ? 90 : 0; }

using Objects = std::vector<Ref<SceneObject>>;
/// Returns the nearest object, or null. If several are equally near, returns the first.
Ref<SceneObject> GetClosestEnemy(Object self, std::span<const Ref<SceneObject>> others);
/// Returns the objects within a range, measured in the plane of the screen.
Objects GetObjectListInRange(Object self, std::span<const Ref<SceneObject>> others, float range);

Vector2 ViewportPointToPosition(Vector2 viewport, const Box& canvas);
Vector2 PositionToViewportPoint(Vector3 world, const Camera& camera);
inline Vector2 WorldToCanvasPosition(const Box& canvas, const Camera& camera, Vector3 world) {
    return ViewportPointToPosition(PositionToViewportPoint(world, camera), canvas);
}
inline Vector2 CanvasToCanvasPosition(Vector2 position, const Camera& camera, const Box& target) {
    return WorldToCanvasPosition(target, camera, {position, 0});
}
Vector2 MousePositionToCanvasPosition(const Box& canvas, Vector2 screen);
/// Returns where an object has to stand so that `camera` shows it at the same place as the main camera does
/// now.
Vector3 WorldToCameraPos(Vector3 world, const Camera& camera);

/// Returns all objects of this name on and below `self`, also hidden ones.
Objects GetChilds(Object self, std::string_view name);
}  // namespace TransformExtensions

/// More about a widget's rectangle than Box tells.
namespace RectTransformExtensions {

int CountCornersVisibleFrom(const Box& box, const Camera& camera);
inline bool IsFullyVisibleFrom(const Box& box, const Camera& camera) {
    return CountCornersVisibleFrom(box, camera) == 4;
}
}  // namespace RectTransformExtensions

}  // namespace talvenor
