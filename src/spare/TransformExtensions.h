#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Box;
class Camera;

/// Directions, distances and names among scene objects, and places on the screen: for a widget these are
/// given from its pivot. Viewport places are shares of a camera's picture.
namespace TransformExtensions {

using Object = const SceneObject&;

// Turning in the plane of the screen. `forward` is where the object looks while it isn't turned: up, (0,
// 1), or else to the right.

void LookAt2D(SceneObject& self, Vector3 target, Vector2 forward);
inline void LookAt2D(SceneObject& self, Object target, Vector2 forward) {
    LookAt2D(self, target.transform.Position(), forward);
}
/// The angle that it would have then, 0 to 360 degrees.
float LookAtAngle2D(Object self, Vector3 target, Vector2 forward);
inline float GetForwardDiffPoint(Vector2 forward) { return forward == Vector2(0, 1) ? 90 : 0; }

using Objects = std::vector<Ref<SceneObject>>;
/// The first of several that are equally near; empty when there are none.
Ref<SceneObject> GetClosestEnemy(Object self, std::span<const Ref<SceneObject>> others);
/// Measured in the plane of the screen.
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
/// Where something has to stand to be seen through another camera at the place that it has in the main
/// one.
Vector3 WorldToCameraPos(Vector3 world, const Camera& camera);

// Hidden objects and the one that is asked count as well.

Objects GetChilds(Object self, std::string_view name);
}  // namespace TransformExtensions

/// What else there is to ask of a widget's rectangle; Box does the rest.
namespace RectTransformExtensions {

int CountCornersVisibleFrom(const Box& box, const Camera& camera);
inline bool IsFullyVisibleFrom(const Box& box, const Camera& camera) {
    return CountCornersVisibleFrom(box, camera) == 4;
}
}  // namespace RectTransformExtensions

}  // namespace talvenor
