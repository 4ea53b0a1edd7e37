#pragma once

#include "battle/presentation/VFXOnRig.h"
#include "engine/scene/Animator.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// Shows an effect as long as a model celebrates.
class IntoVictory : public Component {
public:
    VFXOnRig _EffectVictory;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    int SkinId() const;
    void ShowVictoryEffect(AnimatorName state, int layer);
    void Left(AnimatorName state, int layer);
};

}  // namespace talvenor
