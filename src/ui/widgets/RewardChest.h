#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Image;

/// A chest with a reward. While the player can open it, it has a red dot and shakes now and then.
class RewardChest : public Component {
public:
    enum State { STATE_LOCK, STATE_UNLOCK, STATE_OPENED };

    Ref<Image> ChestIcon;
    Ref<SceneObject> imgNotice;
    float worth = 0;  // beside others: from 0, which is wooden, to 1, which is golden

    void ShowState(State state);
    bool CanOpen() const { return state_ == STATE_UNLOCK; }

    void OnCreated() override;

private:
    State state_ = STATE_LOCK;
};

}  // namespace talvenor
