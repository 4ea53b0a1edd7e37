#include "engine/input/BoxCollider.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/core/Guard.h"
#include "engine/describe/Describe.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(BoxCollider, MEMBERS(center, size));

namespace {

std::vector<BoxCollider*>& Colliders() {
    static auto& all = *new std::vector<BoxCollider*>;
    return all;
}

// Returns how far along the ray the box begins, in lengths of the ray's direction. Returns a negative number
// if the ray misses the box.
float HitDistance(const BoxCollider& box, const Ray& ray) {
    const Transform& place = box.GetTransform();
    Vector3 from = place.ToLocal(ray.origin), step = place.ToLocal(ray.origin + ray.direction) - from;
    float enter = 0, leave = std::numeric_limits<float>::max();
    for (int axis = 0; axis < 3; ++axis) {
        float low = box.center[axis] - std::abs(box.size[axis]) / 2 - from[axis];
        float high = box.center[axis] + std::abs(box.size[axis]) / 2 - from[axis];
        if (std::abs(step[axis]) < 1e-9f) {
            if (low > 0 || high < 0) return -1;
            continue;
        }
        auto [near, far] = std::minmax({low / step[axis], high / step[axis]});
        enter = std::max(enter, near);
        leave = std::min(leave, far);
    }
    return enter <= leave ? enter : -1;
}

struct Pressed {
    int finger;
    Ref<SceneObject> object;
};
std::vector<Pressed> pressed;

void CallHook(const Ref<SceneObject>& object, const Touch& touch, void (Touchable::*hook)(const Touch&)) {
    for (const Ref<Component>& component : object->Components()) {
        auto* touchable = dynamic_cast<Touchable*>(component.Get());
        if (touchable && component->IsEnabledAndShown()) Guarded("touch", [&] { (touchable->*hook)(touch); });
        if (!object) return;
    }
}

void HandleTouch(const Touch& touch) {
    if (touch.phase == Touch::Phase::Began) {
        auto hits = BoxCollider::At(touch.position);
        if (hits.empty()) return;
        Ref<SceneObject> object = &hits.front().collider->Owner();
        pressed.push_back({touch.finger, object});
        return CallHook(object, touch, &Touchable::OnTouchBegan);
    }
    auto found = std::find_if(pressed.begin(), pressed.end(),
                              [&](const Pressed& entry) { return entry.finger == touch.finger; });
    if (found == pressed.end()) return;
    Ref<SceneObject> object = found->object;
    bool moves = touch.phase == Touch::Phase::Moved;
    if (!moves) pressed.erase(found);
    if (object) CallHook(object, touch, moves ? &Touchable::OnTouchMoved : &Touchable::OnTouchEnded);
}

const bool handlesTouches = [] {
    Input::OnFreeTouch().Add<&HandleTouch>();
    return true;
}();

}  // namespace

BoxCollider::BoxCollider() { Colliders().push_back(this); }
BoxCollider::~BoxCollider() { std::erase(Colliders(), this); }

std::vector<BoxCollider::Hit> BoxCollider::HitsAlong(const Ray& ray, float length, uint32_t layers) {
    std::vector<Hit> hits;
    for (BoxCollider* box : Colliders()) {
        if (!box->IsEnabledAndShown() || !(layers >> (box->Owner().layer & 31) & 1)) continue;
        float distance = HitDistance(*box, ray);
        if (distance >= 0 && distance <= length)
            hits.push_back({box, distance, ray.origin + ray.direction * distance});
    }
    std::stable_sort(hits.begin(), hits.end(),
                     [](const Hit& a, const Hit& b) { return a.distance < b.distance; });
    return hits;
}

std::vector<BoxCollider::Hit> BoxCollider::At(Vector2 screen, uint32_t layers) {
    auto cameras = Camera::ActiveWorldCameras();
    for (auto camera = cameras.rbegin(); camera != cameras.rend(); ++camera) {
        auto hits = HitsAlong((*camera)->RayThrough(screen), 1000, layers & (*camera)->layers);
        if (!hits.empty()) return hits;
    }
    return {};
}

}  // namespace talvenor
