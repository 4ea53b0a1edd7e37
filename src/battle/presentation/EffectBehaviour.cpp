#include "battle/presentation/EffectBehaviour.h"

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

void EffectBehaviour::DoUpdate(float) {
    curDuration_ += Timer::FixedDeltaTime();
    if (duration <= curDuration_) StopEffect();
}

void EffectBehaviour::StopEffect() {
    isCompleted = true;
    curDuration_ = 0;
    if (ParticleBurst* particles = Owner().Get<ParticleBurst>()) particles->StopEmitting();
    Pool::Of("QEV").Return(&Owner());
}

}  // namespace talvenor
