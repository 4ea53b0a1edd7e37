#include "foundation/scripts/Motions.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(AutoRotate, Member<&AutoRotate::rotation>());
DESCRIBE(RotateSin, Member<&RotateSin::minRotation>(), Member<&RotateSin::maxRotation>(),
         Member<&RotateSin::rate>());
DESCRIBE(ScaleSin, Member<&ScaleSin::minScale>(), Member<&ScaleSin::maxScale>(), Member<&ScaleSin::rate>());
DESCRIBE(MovePingPong, Member<&MovePingPong::distance>(), Member<&MovePingPong::speed>(),
         Member<&MovePingPong::revertDir>(), Member<&MovePingPong::freezeX>(),
         Member<&MovePingPong::freezeY>(), Member<&MovePingPong::freezeZ>());

namespace {

/// How far a swing is from one end to the other; half-way when the scene begins.
float Swing(float rate) { return (std::sin(Scenes::TimeSinceLoad() * rate) + 1) * 0.5f; }

}  // namespace

void AutoRotate::OnFrame() {
    Transform& transform = GetTransform();
    transform.SetLocalRotation(transform.LocalRotation() * FromEuler(rotation * Clock::FrameTime()));
}

void RotateSin::OnFrame() { GetTransform().SetEulerAngles(Lerp(minRotation, maxRotation, Swing(rate))); }
void ScaleSin::OnFrame() { GetTransform().SetLocalScale(Lerp(minScale, maxScale, Swing(rate))); }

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
