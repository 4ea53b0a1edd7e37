#include "items/CollectParticleController.h"

#include <algorithm>
#include <numbers>

#include "engine/describe/Describe.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"

namespace talvenor {

DESCRIBE(CollectParticleController, Member<&Self::burstAmount>(), Member<&Self::burstRate>(),
         Member<&Self::startSpeed>(), Member<&Self::rotateSpeed>(), Member<&Self::partSys>());

void CollectParticleController::Play(int num) {
    if (num <= 0 || !partSys) return;
    partSys->startSpeed = startSpeed;
    int left = num == 1 ? 1 : num <= 200 ? 5 : num <= 10000 ? 10 : 20;
    for (int i = 0; left > 0; ++i) {
        const int burst = std::min(left, burstAmount);
        left -= burst;
        if (i == 0)
            partSys->Emit(burst);
        else
            After(burstRate * static_cast<float>(i), this, [this, burst] { partSys->Emit(burst); });
    }
}

void CollectParticleController::OnLateFrame() {
    if (!partSys) return;
    constexpr float kReach = 40;
    const float step = Clock::FrameTime();
    int arrived = 0;
    for (ParticleBurst::Particle& particle : partSys->Particles()) {
        particle.position.z = particle.velocity.z = 0;
        const Vector3 way = des - particle.position;
        if (Length(way) < std::max(kReach, startSpeed * step)) {
            particle.remaining = 0;
            ++arrived;
            continue;
        }
        // Whoever has missed it turns ever more sharply.
        const float age = particle.lifetime - particle.remaining;
        const float turn = rotateSpeed * (1 + 3 * age) * std::numbers::pi_v<float> * step;
        particle.velocity = Normalized(TurnTowards(particle.velocity, way, turn)) * startSpeed;
    }
    std::erase_if(partSys->Particles(), [](const auto& particle) { return particle.remaining <= 0; });
    for (; arrived > 0; --arrived) Arrive();
}

void CollectParticleController::Arrive() {
    if (desObject && desObject->IsShown()) {
        Tween::CompleteAll(desObject);
        Tween::PunchScale(desObject, Vector3(0.3f), 0.25f, 4, 0.5f);
    }
    OnCollideTarget(*this);
}

}  // namespace talvenor
