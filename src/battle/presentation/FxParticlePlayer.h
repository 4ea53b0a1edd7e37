#pragma once

#include <vector>

#include "engine/draw/ParticleBurst.h"

namespace talvenor {

/// Plays a group of particle effects at once.
class FxParticlePlayer : public Component {
public:
    std::vector<Ref<ParticleBurst>> particles;

    void Play();
};

}  // namespace talvenor
