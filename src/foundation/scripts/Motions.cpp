#include "foundation/scripts/Motions.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(AutoRotate, MEMBERS(rotation));

void AutoRotate::OnFrame() {
    Transform& transform = GetTransform();
    transform.SetLocalRotation(transform.LocalRotation() * FromEuler(rotation * Clock::FrameTime()));
}

}  // namespace talvenor
