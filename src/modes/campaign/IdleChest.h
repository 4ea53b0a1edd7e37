#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// The chest for rewards that the heroes earn while the player is away. The longer it hasn't been emptied,
/// the fuller it looks. A tap empties it.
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
