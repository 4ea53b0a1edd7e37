#include "spare/Motions.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

namespace talvenor {

/// Returns how far a swing is from one end to the other, from 0 to 1. It is half-way when the scene begins.
static float Swing(float rate) { return (std::sin(Scenes::TimeSinceLoad() * rate) + 1) * 0.5f; }

DESCRIBE(RotateSin, MEMBERS(minRotation, maxRotation, rate));

void RotateSin::OnFrame() { GetTransform().SetEulerAngles(Lerp(minRotation, maxRotation, Swing(rate))); }

DESCRIBE(ScaleSin, MEMBERS(minScale, maxScale, rate));

void ScaleSin::OnFrame() { GetTransform().SetLocalScale(Lerp(minScale, maxScale, Swing(rate))); }

DESCRIBE(MovePingPong, MEMBERS(distance, speed, revertDir, freezeX, freezeY, freezeZ));

void MovePingPong::OnFrame() {
    curTime += Clock::FrameTime() * speed;
    if (distance <= 0) return;
    float way = std::fmod(curTime, 2 * distance);
    if (way < 0) way += 2 * distance;
    float offset = std::min(way, 2 * distance - way) - distance * 0.5f;
    if (revertDir) offset = -offset;
    GetTransform().SetPosition(GetTransform().Position() +
                               Vector3(freezeX ? 0 : offset, freezeY ? 0 : offset, freezeZ ? 0 : offset));
}

}  // namespace talvenor
