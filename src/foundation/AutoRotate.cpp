#include "foundation/AutoRotate.h"

#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(AutoRotate, MEMBERS(rotation, isUnscaled));

void AutoRotate::OnFrame() {
    Transform& transform = GetTransform();
    const float time = isUnscaled ? Clock::UnscaledFrameTime() : Clock::FrameTime();
    // Normalised, or else the rounding errors of a day's frames add up and distort the object.
    transform.SetLocalRotation(glm::normalize(transform.LocalRotation() * FromEuler(rotation * time)));
}

}  // namespace talvenor
