#pragma once

#include <vector>

#include "engine/draw/Camera.h"
#include "engine/scene/Component.h"

namespace talvenor {

struct Touch;

/// A box around an object, with which the engine finds what lies under the pointer.
class BoxCollider : public Component {
public:
    Vector3 center{0}, size{1};  // relative to the object

    struct Hit {
        Ref<BoxCollider> collider;
        float distance;
        Vector3 point;
    };
    /// Returns the active colliders that a ray meets, the nearest first. `layers` has a bit for each layer.
    static std::vector<Hit> HitsAlong(const Ray& ray, float length = 1000, uint32_t layers = ~0u);
    /// Returns the colliders at a place on the screen, the nearest first. If several cameras show colliders
    /// there, returns those of the uppermost camera.
    static std::vector<Hit> At(Vector2 screen, uint32_t layers = ~0u);

    BoxCollider();
    ~BoxCollider() override;
};

/// A component that gets the touches of its object's collider, unless a widget takes them. The object where a
/// touch began also gets its movement and its end.
class Touchable {
public:
    virtual ~Touchable() = default;
    virtual void OnTouchBegan(const Touch&) {}
    virtual void OnTouchMoved(const Touch&) {}
    virtual void OnTouchEnded(const Touch&) {}
};

}  // namespace talvenor
