#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "engine/describe/Enum.h"
#include "engine/math/Rect.h"
#include "engine/scene/Component.h"

namespace talvenor {

struct Ray {
    Vector3 origin{0}, direction{0, 0, 1};
};

/// With Screen, places in the world are places on the screen, as widgets need it.
ENUM(CameraLens, uint8_t, Perspective, Orthographic, Screen)

/// A camera looks in the forward direction of its transform. Places in the viewport are fractions of the
/// picture, from 0 to 1, counted from the lower left. Places on the screen are in units of the screen. In
/// both, z is how far the point lies in front of the camera.
class Camera : public Component {
public:
    CameraLens lens = CameraLens::Perspective;
    float fieldOfView = 60;      // degrees from the lower to the upper edge, if `taller` is 1
    float orthographicSize = 5;  // from the middle to the upper edge, if `taller` is 1
    float taller = 1;            // stretches distances upwards by this factor; figures keep their shape
    int order = 0;               // later cameras draw over earlier ones
    uint32_t layers = ~0u;       // a bit for each layer of scene objects
    Color background{0, 0, 0, 0};

    /// Returns the first active camera whose object has the tag "MainCamera", or else the first that draws
    /// the world.
    static Ref<Camera> Main();
    /// Finds a camera by the name of its object, active or not.
    static Ref<Camera> Find(std::string_view name);
    static std::vector<Ref<Camera>> All();
    /// Returns the cameras that draw the world now, in their order.
    static std::vector<Ref<Camera>> ActiveWorldCameras();

    Camera();
    ~Camera() override;

    bool Shows(int layer) const { return layers >> (layer & 31) & 1; }
    float Aspect() const;

    Vector3 WorldToViewport(Vector3 world) const;
    Vector3 ViewportToWorld(Vector3 viewport) const;
    Vector3 WorldToScreen(Vector3 world) const;
    Vector3 ScreenToWorld(Vector3 screen) const;
    Ray RayThrough(Vector2 screen) const;
    /// Returns how wide a unit of the world appears at this depth, in units of the screen. Returns 0 behind a
    /// perspective camera, and right in front of it.
    float ScaleAt(float depth) const;

    /// Gives the camera another screen size while this object lives, to draw a picture of that size.
    class Aim {
    public:
        Aim(const Camera& camera, Vector2 size);
        ~Aim();
        Aim(const Aim&) = delete;

    private:
        const Camera& camera_;
        std::optional<Vector2> before_;
    };

private:
    Vector2 Size() const;
    mutable std::optional<Vector2> size_;
};

/// Where a place in the world appears on the screen, for things that always face the player. `Of` returns
/// nullopt for a place behind a perspective camera or right in front of it. Without a camera, places in the
/// world are places on the screen.
struct ScreenPoint {
    Vector2 place;
    float scale;  // units of the screen for one of the world
    static std::optional<ScreenPoint> Of(Vector3 world, const Camera* camera);
};

}  // namespace talvenor
