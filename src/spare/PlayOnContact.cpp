#include "spare/PlayOnContact.h"

#include "engine/describe/Describe.h"
#include "engine/draw/ParticleBurst.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioSource.h"

namespace talvenor {

DESCRIBE(PlayOnContact, MEMBERS(playOnlyOnce));
DESCRIBE(PlayAnimationOnCollider, Extends<PlayOnContact>(),
         Operation<&PlayAnimationOnCollider::OnCollisionEnter>());
DESCRIBE(PlayAnimationOnTrigger, Extends<PlayOnContact>(),
         Operation<&PlayAnimationOnTrigger::OnTriggerEnter>());
DESCRIBE(PlaySoundOnCollider, Extends<PlayOnContact>(), Operation<&PlaySoundOnCollider::OnCollisionEnter>());
DESCRIBE(PlaySoundOnTrigger, Extends<PlayOnContact>(), Operation<&PlaySoundOnTrigger::OnTriggerEnter>());
DESCRIBE(ParticleClearOnEnable);

void PlayOnContact::Contact() {
    if (playOnlyOnce && played) return;
    played = true;
    Play();
}

void PlayAnimationOnCollider::Play() {
    auto* animator = Owner().Get<Animator>();
    if (animator && animator->controller && !animator->controller->states.empty())
        animator->Play(animator->controller->states[0].name);
}

void PlaySoundOnCollider::Play() {
    if (auto* source = Owner().Get<AudioSource>()) source->Play();
}

void ParticleClearOnEnable::OnEnabled() {
    if (auto* particles = Owner().Get<ParticleBurst>()) particles->Clear();
}

}  // namespace talvenor
