/*
 * Writes an offset to a material every frame and sets it back to zero when disabled. ScrollUVs
 * advances the offset first and then lets its base class write it.
 */
#include "spare/TextureOffsets.h"

#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(OffsetUVs);
DESCRIBE(ScrollUVs, Extends<OffsetUVs>(), MEMBERS(USpeed, VSpeed));

void OffsetUVs::OnCreated() {
    offset = Vector2(0);
    if (auto* renderer = Owner().Get<Renderer>(); renderer && !mat) mat = renderer->material;
}
void OffsetUVs::OnFrame() {
    if (mat) mat->textureOffset = offset;
}
void OffsetUVs::OnDisabled() {
    if (mat) mat->textureOffset = Vector2(0);
}

void ScrollUVs::OnFrame() {
    // Whole pictures are dropped from each step: a step of 1.5 becomes 0.5, which looks the same
    // on a repeating picture.
    offset +=
        Vector2(std::fmod(USpeed * Clock::FrameTime(), 1.0f), std::fmod(VSpeed * Clock::FrameTime(), 1.0f));
    OffsetUVs::OnFrame();
}

}  // namespace talvenor
