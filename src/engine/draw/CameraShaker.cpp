#include "engine/draw/CameraShaker.h"

#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(CameraShaker);

// Returns smooth noise from -1 to 1, which doesn't visibly repeat itself.
static Vector3 Noise(float at) {
    auto wave = [&](float a, float b, float c) {
        return 0.5f * std::sin(at * a) + 0.3f * std::sin(at * b + 1) + 0.2f * std::sin(at * c + 2);
    };
    return {wave(2.1f, 3.7f, 7.3f), wave(2.5f, 4.3f, 6.1f), wave(1.9f, 3.1f, 8.3f)};
}

Ref<CameraShaker> CameraShaker::Current() { return Scenes::Find<CameraShaker>(); }

int CameraShaker::Start(const Shake& shake) {
    if (running_.empty()) {
        restPosition_ = GetTransform().LocalPosition();
        restAngles_ = GetTransform().LocalEulerAngles();
    }
    running_.push_back({shake, ++lastNumber_, static_cast<float>(lastNumber_) * 17});
    return lastNumber_;
}

void CameraShaker::End(int number) {
    for (Running& running : running_)
        if (running.number == number) running.ending = true;
}

void CameraShaker::OnLateFrame() {
    if (running_.empty()) return;
    float step = Clock::FrameTime();
    Vector3 move{0}, turn{0};
    for (Running& running : running_) {
        const Shake& shake = running.shake;
        if (running.ending) {
            running.strength -= shake.fadeOut > 0 ? step / shake.fadeOut : 1;
        } else {
            running.strength = std::min(1.f, running.strength + (shake.fadeIn > 0 ? step / shake.fadeIn : 1));
            running.ending = running.strength >= 1 && !shake.sustained;
        }
        running.phase += step * shake.roughness * shake.roughnessModifier;
        Vector3 tremble = Noise(running.phase) *
                          (shake.magnitude * shake.magnitudeModifier * std::max(0.f, running.strength));
        move += tremble * shake.positionInfluence;
        turn += tremble * shake.rotationInfluence;
    }
    std::erase_if(running_, [](const Running& running) { return running.ending && running.strength <= 0; });
    if (running_.empty()) return ReturnToRest();
    GetTransform().SetLocalPosition(restPosition_ + move);
    GetTransform().SetLocalEulerAngles(restAngles_ + turn);
}

void CameraShaker::OnDisabled() {
    if (running_.empty()) return;
    running_.clear();
    ReturnToRest();
}

void CameraShaker::ReturnToRest() {
    GetTransform().SetLocalPosition(restPosition_);
    GetTransform().SetLocalEulerAngles(restAngles_);
}

}  // namespace talvenor
