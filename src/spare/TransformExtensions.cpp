/*
 * Computes directions, distances and screen places for scene objects, and keeps no state of its
 * own. Conversions between the world, the screen and a canvas go through viewport fractions, so
 * the functions can be chained.
 */
#include "spare/TransformExtensions.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Box.h"

namespace talvenor {

// Searches take const objects but return references that allow changes, so const is removed here.
static Ref<SceneObject> RefTo(const SceneObject& object) { return &const_cast<SceneObject&>(object); }

// atan2 gives -180 to 180, and up to 90 is subtracted. Adding 720 keeps the value positive,
// because fmod would keep a minus sign. A target to the right of an object that looks up: 0 - 90 +
// 720 = 630, which gives 270.
float TransformExtensions::LookAtAngle2D(Object self, Vector3 target, Vector2 forward) {
    const Vector3 way = target - self.transform.Position();
    const float angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
    return std::fmod(angle - GetForwardDiffPoint(forward) + 720, 360.0f);
}

void TransformExtensions::LookAt2D(SceneObject& self, Vector3 target, Vector2 forward) {
    self.transform.SetEulerAngles({0, 0, LookAtAngle2D(self, target, forward)});
}

// Depth counts here, unlike in GetObjectListInRange. If `others` contains `self`, it wins with
// distance 0, so callers have to leave it out.
Ref<SceneObject> TransformExtensions::GetClosestEnemy(Object self, std::span<const Ref<SceneObject>> others) {
    Ref<SceneObject> closest;
    float least = std::numeric_limits<float>::infinity();
    for (const Ref<SceneObject>& other : others) {
        const float distance = glm::distance(self.transform.Position(), other->transform.Position());
        if (distance < least) least = distance, closest = other;
    }
    return closest;
}

TransformExtensions::Objects TransformExtensions::GetObjectListInRange(
    Object self, std::span<const Ref<SceneObject>> others, float range) {
    Objects near;
    std::ranges::copy_if(others, std::back_inserter(near), [&](const Ref<SceneObject>& other) {
        // An object exactly at the range still counts, and so does `self` if it is in the list.
        return glm::length(Vector2(other->transform.Position() - self.transform.Position())) <= range;
    });
    return near;
}

// With a pivot of (0.5, 0.5) and a size of 800 x 600, the viewport point (1, 0.5) becomes (400,
// 0).
Vector2 TransformExtensions::ViewportPointToPosition(Vector2 viewport, const Box& canvas) {
    return (viewport - canvas.Pivot()) * canvas.Size();
}
Vector2 TransformExtensions::PositionToViewportPoint(Vector3 world, const Camera& camera) {
    return Vector2(camera.WorldToViewport(world));
}
Vector2 TransformExtensions::MousePositionToCanvasPosition(const Box& canvas, Vector2 screen) {
    return ViewportPointToPosition(screen / Screen::Size(), canvas);
}
Vector3 TransformExtensions::WorldToCameraPos(Vector3 world, const Camera& camera) {
    return camera.ViewportToWorld(Camera::Main()->WorldToViewport(world));
}

// Lists `self` first, then each child's whole branch in turn. A match doesn't end the search below
// it.
TransformExtensions::Objects TransformExtensions::GetChilds(Object self, std::string_view name) {
    Objects found;
    if (self.name == name) found.push_back(RefTo(self));
    for (int i = 0; i < self.ChildCount(); ++i) {
        const Objects below = GetChilds(*self.Child(i), name);
        found.insert(found.end(), below.begin(), below.end());
    }
    return found;
}

int RectTransformExtensions::CountCornersVisibleFrom(const Box& box, const Camera& camera) {
    const Vector2 screen = Screen::Size();
    return static_cast<int>(std::ranges::count_if(box.WorldCorners(), [&](Vector3 corner) {
        // 0 lies inside, the full width or height doesn't: on a screen 1920 wide, x = 1920 isn't
        // counted.
        const Vector3 place = camera.WorldToScreen(corner);
        return place.x >= 0 && place.y >= 0 && place.x < screen.x && place.y < screen.y;
    }));
}

}  // namespace talvenor
