#include "foundation/AutoRotate.h"

#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(AutoRotate, MEMBERS(rotation, isUnscaled));

void AutoRotate::OnFrame() {
    Transform& transform = GetTransform();
    const float time = isUnscaled ? Clock::UnscaledFrameTime() : Clock::FrameTime();
    // Normalises the rotation, or else rounding errors add up over many hours and distort the object.
    transform.SetLocalRotation(glm::normalize(transform.LocalRotation() * FromEuler(rotation * time)));
}

}  // namespace talvenor
