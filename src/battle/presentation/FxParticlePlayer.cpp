#include "battle/presentation/FxParticlePlayer.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(FxParticlePlayer, MEMBERS(particles));

void FxParticlePlayer::Play() {
    for (const Ref<ParticleBurst>& particle : particles)
        if (particle) particle->Play();
}

}  // namespace talvenor
