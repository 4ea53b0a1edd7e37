#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// A shake of the camera.
struct Shake {
    float magnitude = 1;
    float roughness = 1;  // how fast it shakes
    Vector3 positionInfluence{0.15f}, rotationInfluence{1};
    float magnitudeModifier = 1, roughnessModifier = 1;
    float fadeIn = 0.1f, fadeOut = 1;  // seconds
    bool sustained = false;            // only fades out when End is called, and not right after fading in
};

/// Moves its object, which carries the camera, by the sum of all shakes, around the place where it stood when
/// they began.
class CameraShaker : public Component {
public:
    /// Returns the first shaker that is shown, or an empty reference if there is none.
    static Ref<CameraShaker> Current();

    /// Starts a shake. Returns the number that End needs to stop a sustained shake.
    int Start(const Shake& shake);
    void End(int number);
    bool IsShaking() const { return !running_.empty(); }

    void OnLateFrame() override;
    void OnDisabled() override;

private:
    struct Running {
        Shake shake;
        int number;
        float phase;         // its place in the noise
        float strength = 0;  // 0 to 1
        bool ending = false;
    };
    void ReturnToRest();
    std::vector<Running> running_;
    Vector3 restPosition_{0}, restAngles_{0};
    int lastNumber_ = 0;
};

}  // namespace talvenor
