#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class ParticleBurst;

/// The chest for idle rewards. The longer it hasn't been emptied, the fuller it looks. A tap empties it.
class IdleChest : public Component {
public:
    Ref<SceneObject> coin_stage;  // a child for each look
    Ref<ParticleBurst> fxParticle;

    void OnClick();
    void GetTimeIdleChest();

    void OnCreated() override;
    void OnEnabled() override { GetTimeIdleChest(); }

private:
    void OnCollected();

    int64_t collectedAt_ = 0;  // Unix seconds
};

}  // namespace talvenor
