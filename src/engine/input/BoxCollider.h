#pragma once

#include <vector>

#include "engine/draw/Camera.h"
#include "engine/scene/Component.h"

namespace talvenor {

struct Touch;

/// The box that an object fills, to find out what lies under the pointer.
class BoxCollider : public Component {
public:
    Vector3 center{0}, size{1};  // relative to the object

    struct Hit {
        Ref<BoxCollider> collider;
        float distance;
        Vector3 point;
    };
    /// Acting colliders on any of the layers (a bit for each), the nearest first.
    static std::vector<Hit> Along(const Ray& ray, float length = 1000, uint32_t layers = ~0u);
    /// What the player sees at a place on the screen.
    static std::vector<Hit> At(Vector2 screen, uint32_t layers = ~0u);

    BoxCollider();
    ~BoxCollider() override;
};

/// A component that feels touches of its object's collider, where no widget lies above. Drag and end go to
/// the object where the touch began.
class Touchable {
public:
    virtual ~Touchable() = default;
    virtual void OnTouchBegan(const Touch&) {}
    virtual void OnTouchMoved(const Touch&) {}
    virtual void OnTouchEnded(const Touch&) {}
};

}  // namespace talvenor
