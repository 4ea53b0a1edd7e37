#include "battle/presentation/EffectBehaviour.h"

#include "battle/presentation/EffectFollow.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/scene/Pool.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"

namespace talvenor {

void EffectBehaviour::OnEnabled() {
    isCompleted = false;
    Timer::Follow<&EffectBehaviour::DoUpdate>(this);
}
void EffectBehaviour::OnDisabled() {
    isCompleted = true;
    Timer::Leave<&EffectBehaviour::DoUpdate>(this);
}

void EffectBehaviour::DoUpdate(float deltaTime) {
    curDuration_ += deltaTime;
    if (duration <= curDuration_) StopEffect();
}

void EffectBehaviour::StopEffect() {
    isCompleted = true;
    curDuration_ = 0;
    if (ParticleBurst* particles = Owner().Get<ParticleBurst>()) particles->StopEmitting();
    Pool::Of("QEV").Return(&Owner());
}

void EffectBehaviour::DisableOn(SceneObject& object) {
    if (auto* life = object.Get<EffectBehaviour>()) life->SetEnabled(false);
    if (auto* follow = object.Get<EffectFollow>()) follow->SetEnabled(false);
}

}  // namespace talvenor
