#include "engine/draw/Camera.h"

#include <cmath>
#include <numbers>

#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
namespace {

std::vector<Camera*>& Cameras() {
    static auto& all = *new std::vector<Camera*>;
    return all;
}

constexpr float kNear = 0.1f;

}  // namespace

DESCRIBE(Camera, MEMBERS(lens, fieldOfView, orthographicSize, order, layers, background));

Camera::Camera() { Cameras().push_back(this); }
Camera::~Camera() { std::erase(Cameras(), this); }

Ref<Camera> Camera::Main() {
    for (Camera* camera : Cameras())
        if (camera->IsEnabledAndShown() && camera->Owner().tag == "MainCamera") return camera;
    auto watching = ActiveWorldCameras();
    return watching.empty() ? nullptr : watching.front();
}

Ref<Camera> Camera::Find(std::string_view name) {
    Camera* hidden = nullptr;
    for (Camera* camera : Cameras()) {
        if (camera->Owner().IsTemplate() || camera->Owner().name != name) continue;
        if (camera->IsEnabledAndShown()) return camera;
        if (!hidden) hidden = camera;
    }
    return hidden;
}

std::vector<Ref<Camera>> Camera::All() {
    std::vector<Ref<Camera>> all;
    for (Camera* camera : Cameras())
        if (!camera->Owner().IsTemplate()) all.emplace_back(camera);
    return all;
}

std::vector<Ref<Camera>> Camera::ActiveWorldCameras() {
    std::vector<Ref<Camera>> all;
    for (Camera* camera : Cameras())
        if (camera->IsEnabledAndShown() && camera->lens != CameraLens::Screen) all.emplace_back(camera);
    std::stable_sort(all.begin(), all.end(),
                     [](const Ref<Camera>& a, const Ref<Camera>& b) { return a->order < b->order; });
    return all;
}

Vector2 Camera::Size() const { return size_.value_or(Screen::Size()); }
float Camera::Aspect() const { return Size().x / Size().y; }

// Returns the distance from the middle of the picture to its upper edge, at a depth.
static float HalfHeight(const Camera& camera, float depth) {
    if (camera.lens == CameraLens::Orthographic) return camera.orthographicSize;
    return depth * std::tan(camera.fieldOfView * std::numbers::pi_v<float> / 360);
}

Vector3 Camera::WorldToViewport(Vector3 world) const {
    const Transform& place = GetTransform();
    Vector3 away = world - place.Position();
    if (lens == CameraLens::Screen) return {world.x / Size().x, world.y / Size().y, away.z};
    Quaternion rotation = place.Rotation();
    Vector3 seen{glm::dot(away, Rotate(rotation, kRight)), glm::dot(away, Rotate(rotation, kUp)),
                 glm::dot(away, Rotate(rotation, kForward))};
    // A point exactly beside the camera has no place in its picture. A tiny depth instead of 0 puts it far
    // outside.
    float half = HalfHeight(*this, std::abs(seen.z) < 1e-6f ? 1e-6f : seen.z);
    return {0.5f + seen.x / (2 * half * Aspect()), 0.5f + seen.y * taller / (2 * half), seen.z};
}

Vector3 Camera::ViewportToWorld(Vector3 viewport) const {
    const Transform& place = GetTransform();
    if (lens == CameraLens::Screen)
        return {viewport.x * Size().x, viewport.y * Size().y, place.Position().z + viewport.z};
    float half = HalfHeight(*this, viewport.z);
    Vector3 seen{(viewport.x - 0.5f) * 2 * half * Aspect(), (viewport.y - 0.5f) * 2 * half / taller,
                 viewport.z};
    return place.Position() + Rotate(place.Rotation(), seen);
}

Vector3 Camera::WorldToScreen(Vector3 world) const {
    Vector3 viewport = WorldToViewport(world);
    return {viewport.x * Size().x, viewport.y * Size().y, viewport.z};
}

Vector3 Camera::ScreenToWorld(Vector3 screen) const {
    return ViewportToWorld({screen.x / Size().x, screen.y / Size().y, screen.z});
}

Ray Camera::RayThrough(Vector2 screen) const {
    Vector3 from = ScreenToWorld({screen, lens == CameraLens::Perspective ? kNear : 0});
    return {from, Normalized(ScreenToWorld({screen, 1}) - from)};
}

float Camera::ScaleAt(float depth) const {
    if (lens == CameraLens::Screen) return 1;
    if (lens == CameraLens::Perspective && depth < kNear) return 0;
    return Size().y / (2 * HalfHeight(*this, depth));
}

Camera::Aim::Aim(const Camera& camera, Vector2 size) : camera_(camera), before_(camera.size_) {
    camera.size_ = size;
}
Camera::Aim::~Aim() { camera_.size_ = before_; }

std::optional<ScreenPoint> ScreenPoint::Of(Vector3 world, const Camera* camera) {
    if (!camera) return ScreenPoint{{world.x, world.y}, 1};
    Vector3 at = camera->WorldToScreen(world);
    float scale = camera->ScaleAt(at.z);
    if (scale <= 0) return std::nullopt;
    return ScreenPoint{{at.x, at.y}, scale};
}

}  // namespace talvenor
