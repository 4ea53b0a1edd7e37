#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// The chest into which the heroes put what they earn while nobody plays. The longer it hasn't been emptied,
/// the fuller it looks; a tap empties it.
class IdleChest : public Component {
public:
    Ref<SceneObject> coin_stage;  // a child for each look

    void OnClick();
    void GetTimeIdleChest();

    void OnCreated() override;
    void OnEnabled() override { GetTimeIdleChest(); }

private:
    void OnCollected();
};

}  // namespace talvenor
