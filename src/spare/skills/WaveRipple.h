#pragma once

#include "battle/targeting/ProjectileKinds.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Throws a boomerang at `AllTargets` without any skill, to see how it flies.
class WaveRipple : public Component {
public:
    Ref<ICharacter> owner;
    KSkill::Boomerang test;
    Characters AllTargets;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void DoUpdate(float deltaTime);
};

}  // namespace talvenor
